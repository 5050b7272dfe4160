#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>

#include "app/config/table/Tables.h"
#include "app/config/table/Values.h"

namespace game {

/// The texts of the game in the language of this build (`build.LANGUAGE`). Code and layouts call
/// them by name: `ixo.text`, and "@login.set_sail". Those with an id, by which tables, scripts and
/// the server call them (`ixo.string`), are the table String, and "text/names.tsv" has their names.
/// The others stand in a file for each feature, "text/en/login.tsv", which is read when its first
/// name is asked for. Layouts have their texts from it while it lives, so there is one at a time.
class Language {
public:
    explicit Language(const Tables& tables);
    ~Language();
    Language(const Language&) = delete;

    /// Null where the language has no such text.
    const std::string* getStr(TextId id) const;
    const std::string* getText(std::string_view name) const;

private:
    void read(const std::string& feature) const;

    const Tables& tables_;
    mutable std::set<std::string> features_;  ///< whose files were read
    mutable std::map<std::string, std::string, std::less<>> named_;
};

}  // namespace game
