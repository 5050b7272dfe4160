#pragma once

#include <string>

#include "monkey/Whim.h"
#include "net/Protocols.h"

/// Spoils a reply that says "OK": drops some of its fields, or puts in ids that no table has.
/// Answers what it did; nothing when there was nothing to spoil.
std::string lie(const game::Protocol& protocol, std::string& payload, Whim& whim);
