/*
 * Checks the built art against what the game's tables and screens ask of it. Names made from the
 * ids in the character and skill tables lead to skeletons and icons, while the flip books are
 * listed by hand with the sequences and frames they need. The checks look at animation names,
 * strike events, slots, lengths and how much icons differ. The fixture sets up the resources
 * first, as table folders and asset paths are looked up through them.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <set>

#include "app/config/Resources.h"
#include "app/config/battle/Skill.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/TableFiles.h"
#include "engine/anim/FlipBookAsset.h"
#include "engine/anim/SkeletonAsset.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Texture.h"
#include "engine/files/Files.h"

using namespace engine;

namespace {

/// The art that the build has drawn must hold whatever battles and screens wait for: an event or a
/// sequence that never comes would stop them for good.
class Art : public testing::Test {
protected:
    Art() { game::useResources(); }
};

// Counts the "damage" events of an animation; the figures' test compares this with the portions of
// a combo.
int blows(const SkeletonAsset::Animation& animation) {
    return int(std::count_if(animation.events.begin(), animation.events.end(),
                             [](const auto& event) { return event.second == "damage"; }));
}

/// From 0 for the same picture to 255; some of the pixels stand for all.
double difference(const Image& one, const Image& other) {
    // Colours are weighted by alpha, so what differs under transparent pixels doesn't count. White
    // against fully transparent adds 255 * 255 for each part, which the division by 255 and by the
    // number of parts turns into 255. Both pictures must have the same size, as only the first one
    // bounds the loop.
    double sum = 0, parts = 0;
    for (size_t at = 0; at + 4 <= one.pixels.size(); at += 4 * 7)
        for (size_t part = at; part < at + 3; ++part, ++parts)
            sum += std::abs(one.pixels[part] * one.pixels[at + 3] -
                            other.pixels[part] * other.pixels[at + 3]);
    return sum / 255 / parts;
}

}  // namespace

TEST_F(Art, FiguresCanDoAllThatBattlesAskFor) {
    const game::Tables tables(game::tableFiles(game::resourceFolders()));
    const auto rows = tables.all<game::CharacterRow>().rows();
    ASSERT_GT(rows.size(), 100U);
    // More than 100 rows with a step of 9 (0, 9, ... 99) give at least 12 figures.
    for (size_t i = 0; i < rows.size(); i += 9) {  // all are made alike: some stand for the rest
        const std::string name = std::to_string(rows[i].ID);
        const auto asset = SkeletonAsset::get("Spine/" + name + "/" + name);
        ASSERT_TRUE(asset) << name;
        for (const char* action :
             {"idle", "move", "run", "dead", "underattack", "win", "sing", "stand", "animation"})
            EXPECT_TRUE(asset->animation(action)) << name << " " << action;
        for (const char* action : {"attack", "skill1", "skill2", "skill3", "combo"}) {
            // Has to be an ASSERT: the next line dereferences the animation.
            ASSERT_TRUE(asset->animation(action)) << name << " " << action;
            EXPECT_GE(blows(*asset->animation(action)), 1) << name << " " << action;
        }
        for (const char* slot : {"weapon", "weapon_sub", "wing", "hat"})
            EXPECT_GE(asset->slotNumber(slot), 0) << name << " " << slot;
        // A combo strikes once for each portion of its damage.
        const auto* combo = tables.find<game::SkillRow>(rows[i].Combo_Skill.id);
        // A character whose combo id has no skill row is passed over. Three entries in Skill_Value
        // ask for exactly three "damage" events.
        if (combo)
            EXPECT_EQ(blows(*asset->animation("combo")), int(combo->Skill_Value.size())) << name;
    }
}

TEST_F(Art, FlipBooksHaveTheSequencesThatScreensPlay) {
    const struct {
        const char* file;
        // May be empty: then only the file and its length are checked.
        std::vector<std::string> sequences;
        // The least number of frames; a longer book passes too.
        int frames;
    } books[] = {{"Common/title_light/title_light", {"1", "2"}, 40},
                 {"../Main/gift_power/gift_power", {"show", "hide"}, 2},
                 {"../Main/drop_box/drop_box", {"drop", "dropkeep"}, 2},
                 {"../Main/200005/200005", {}, 39},
                 {"../Summon/guangxiao_Add", {"3", "baiping"}, 55},
                 {"../Summon/choukajiemian", {"1", "2"}, 2},
                 {"../Task/5050101", {"1", "2", "4"}, 2},
                 {"influence/shilizhan1/shilizhan1", {}, 82}};
    for (const auto& book : books) {
        // Folds the ".." away, so "../Task/5050101" becomes "Effect/Task/5050101".
        const std::string name =
            std::filesystem::path("Effect/View/" + std::string(book.file)).lexically_normal();
        const auto asset = FlipBookAsset::get(name + ".gaf");
        ASSERT_TRUE(asset) << name;
        EXPECT_GE(asset->frames, book.frames) << name;
        for (const std::string& sequence : book.sequences)
            EXPECT_TRUE(asset->sequence(sequence)) << name << " " << sequence;
    }
}

/// Buttons of a fight show nothing but the picture.
TEST_F(Art, TheSkillsOfOneHeroCanBeToldApart) {
    // On the scale of difference(), from 0 to 255; a pair has to lie above this, not on it.
    constexpr double ALIKE = 6;
    const game::Tables tables(game::tableFiles(game::resourceFolders()));
    std::map<int64_t, Image> icons;
    for (const game::CharacterRow& hero : tables.all<game::CharacterRow>()) {
        std::set<int64_t> skills = {hero.Combo_Skill.id};
        for (const auto* list : {&hero.Skill_List, &hero.Passive_Skill_1, &hero.Passive_Skill_2,
                                 &hero.Passive_Skill_3, &hero.Passive_Skill_4})
            for (const game::SkillEntry& skill : *list) skills.insert(skill.id);
        // Ids without a skill row go before their icons are looked for.
        std::erase_if(skills, [&](int64_t id) { return !tables.find<game::SkillRow>(id); });
        for (const int64_t id : skills) {
            const std::string file = "Icon/Skill/" + std::to_string(id) + ".png";
            // Kept over all heroes, so that a skill which several of them share is opened once.
            if (!icons.contains(id)) icons[id] = pictures::open(files::fullPath(file)).value();
            for (const int64_t other : skills) {
                // The set is in rising order, so stopping at the own id compares each pair once,
                // and only with icons already opened: of {3, 5, 8}, 5 meets 3, and 8 meets 3 and
                // 5.
                if (other == id) break;
                EXPECT_GT(difference(icons[id], icons[other]), ALIKE)
                    << hero.ID << ": " << id << " and " << other;
            }
        }
    }
}
