#include "app/config/String.h"
#include "app/config/TableReader.h"

namespace game {

template Table<StringRow> readTable(std::string_view);

}  // namespace game
