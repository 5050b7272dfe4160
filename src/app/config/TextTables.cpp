#include "app/config/Const.h"
#include "app/config/Format.h"
#include "app/config/Function.h"
#include "app/config/Name.h"
#include "app/config/Notice.h"
#include "app/config/ServerList.h"
#include "app/config/String.h"
#include "app/config/TableReader.h"
#include "app/config/Tables.h"
#include "app/config/UpdateServers.h"
#include "app/config/kr_agree.h"

namespace game {

/// Its file has a column a line: name and value.
template <>
Table<Const> readTable(std::string_view text) {
    std::string names, values;
    TableLines lines(text);
    for (std::vector<std::string_view> cells; lines.next(cells);) {
        names.append(names.empty() ? "" : "\t").append(cells.front());
        values.append(values.empty() ? "" : "\t").append(cells.size() > 1 ? cells[1] : "");
    }
    return readRows<Const>(names + "\n" + values);
}

const Const& Tables::constants() const {
    static const Const untouched;
    const Table<Const>& table = all<Const>();
    return table.empty() ? untouched : table[0];
}

template Table<FormatRow> readTable(std::string_view);
template Table<FunctionRow> readTable(std::string_view);
template Table<NameRow> readTable(std::string_view);
template Table<NoticeRow> readTable(std::string_view);
template Table<ServerListRow> readTable(std::string_view);
template Table<StringRow> readTable(std::string_view);
template Table<UpdatePlatformsRow> readTable(std::string_view);
template Table<UpdateServersRow> readTable(std::string_view);
template Table<AgreementRow> readTable(std::string_view);

}  // namespace game
