#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>

#include "app/config/Tables.h"
#include "app/config/Values.h"

namespace game {

/// The texts of the game in the player's language. Numbered ones (`ixo.string`) are the table
/// String. Named ones (`ixo.text`, and "@login.set_sail" in layouts) stand in a file for each
/// feature, "text/en/login.tsv", which is read when its first key is asked for.
class Language {
public:
    explicit Language(const Tables& tables, std::string code = "en");

    /// Null where the language has no such text.
    const std::string* getStr(TextId id) const;
    const std::string* getText(std::string_view key) const;

private:
    void read(const std::string& feature) const;

    const Tables& tables_;
    std::string code_;
    mutable std::set<std::string> features_;  ///< whose files were read
    mutable std::map<std::string, std::string, std::less<>> named_;
};

}  // namespace game
