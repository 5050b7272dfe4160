#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>

#include "app/config/table/Tables.h"
#include "app/config/table/Values.h"

namespace game {

/// The texts of the game in the player's language. Numbered ones (`ixo.string`) are the table
/// String. Named ones (`ixo.text`, and "@login.set_sail" in layouts) stand in a file for each
/// feature, "text/en/login.tsv", which is read when its first key is asked for. Layouts have their
/// texts from it while it lives, so there is one at a time.
class Language {
public:
    explicit Language(const Tables& tables, std::string code = "en");
    ~Language();
    Language(const Language&) = delete;

    /// Null where the language has no such text.
    const std::string* getStr(TextId id) const;
    const std::string* getText(std::string_view key) const;

private:
    /// What follows the "@" in a layout: a named key or the id of a text.
    const std::string* layoutText(std::string_view key) const;
    void read(const std::string& feature) const;

    const Tables& tables_;
    std::string code_;
    mutable std::set<std::string> features_;  ///< whose files were read
    mutable std::map<std::string, std::string, std::less<>> named_;
};

}  // namespace game
