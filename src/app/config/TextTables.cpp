#include "app/config/String.h"
#include "app/config/TableReader.h"

namespace ixo {

template Table<StringRow> readTable(std::string_view);

}  // namespace ixo
