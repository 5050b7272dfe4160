#pragma once

#include <map>
#include <vector>

#include "app/model/GameSettings.h"
#include "engine/files/SavedState.h"

namespace game {

/// Keeps the settings in the file "DefaultSettings.dat", each selection enciphered, the whole
/// signed (see SavedState). A file that is damaged or was changed by hand is not read: the game
/// goes on with no settings, and the next save replaces it. Other clients may use the file as well:
/// saving writes only what this one has changed.
class SettingsFile : public GameSettings {
public:
    SettingsFile();

    std::optional<std::string> get(std::string_view key, std::string_view selection) const override;
    void add(std::string_view key, std::string value, std::string_view selection) override;
    void remove(std::string_view key, std::string_view selection) override;
    void removeSelection(std::string_view selection) override;
    void save() override;

protected:
    std::string role() const override;
    std::string account() const override;

private:
    using Selection = std::map<std::string, std::string, std::less<>>;
    /// Without a value the key is removed, without a key the whole selection.
    struct Change {
        std::string selection;
        std::optional<std::string> key, value;
    };
    void change(Change change);
    void apply(const Change& change);
    void load(const engine::SavedState::Values& values);
    engine::SavedState::Values values() const;

    std::map<std::string, Selection, std::less<>> selections_;
    std::vector<Change> unsaved_;
    bool usable_ = false;
    engine::SavedState file_;
};

}  // namespace game
