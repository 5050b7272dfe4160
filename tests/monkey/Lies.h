#pragma once

#include <string>

#include "monkey/Whim.h"
#include "net/Protocols.h"

/// Spoils a reply that says "OK": drops some of its fields, or puts in ids that no table has.
/// Answers what it did; nothing when there was nothing to spoil.
std::string lie(const game::Protocol& protocol, std::string& payload, Whim& whim);
/// Makes every fourth number of a reply as large or as small as it can travel, save for ids, and a
/// text now and then as long as a book.
void boast(const game::Protocol& protocol, std::string& payload, Whim& whim);
