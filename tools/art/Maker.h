#pragma once

#include <string>
#include <utility>
#include <vector>

#include "Book.h"
#include "Pictures.h"

namespace art {

/// Names and contents.
using Files = std::vector<std::pair<std::string, std::string>>;

/// The files that an order stands for: a picture is one, a figure or a flip-book several.
Files make(const Order& order, const Motifs& motifs);

/// A PNG that shows everything whose name holds the word, each in a cell with its name below.
std::string sheet(const std::vector<Order>& orders, const std::string& word, int cell,
                  const Motifs& motifs);

}  // namespace art
