#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>

#include "app/config/Resources.h"
#include "app/config/battle/Skill.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/TableFiles.h"
#include "engine/anim/FlipBookAsset.h"
#include "engine/anim/SkeletonAsset.h"
#include "engine/files/Files.h"

using namespace engine;

namespace {

/// The art that the build has drawn must hold whatever battles and screens wait for: an event or a
/// sequence that never comes would stop them for good.
class Art : public testing::Test {
protected:
    Art() { game::useResources(); }
};

int blows(const SkeletonAsset::Animation& animation) {
    return int(std::count_if(animation.events.begin(), animation.events.end(),
                             [](const auto& event) { return event.second == "damage"; }));
}

}  // namespace

TEST_F(Art, FiguresCanDoAllThatBattlesAskFor) {
    const game::Tables tables(game::tableFiles(game::resourceFolders()));
    const auto rows = tables.all<game::CharacterRow>().rows();
    ASSERT_GT(rows.size(), 100U);
    for (size_t i = 0; i < rows.size(); i += 9) {  // all are made alike: some stand for the rest
        const std::string name = std::to_string(rows[i].ID);
        const auto asset = SkeletonAsset::get("Spine/" + name + "/" + name);
        ASSERT_TRUE(asset) << name;
        for (const char* action :
             {"idle", "move", "run", "dead", "underattack", "win", "sing", "stand", "animation"})
            EXPECT_TRUE(asset->animation(action)) << name << " " << action;
        for (const char* action : {"attack", "skill1", "skill2", "skill3", "combo"}) {
            ASSERT_TRUE(asset->animation(action)) << name << " " << action;
            EXPECT_GE(blows(*asset->animation(action)), 1) << name << " " << action;
        }
        for (const char* slot : {"weapon", "weapon_sub", "wing", "hat"})
            EXPECT_GE(asset->slotNumber(slot), 0) << name << " " << slot;
        // A combo strikes once for each portion of its damage.
        const auto* combo = tables.find<game::SkillRow>(rows[i].Combo_Skill.id);
        if (combo)
            EXPECT_EQ(blows(*asset->animation("combo")), int(combo->Skill_Value.size())) << name;
    }
}

TEST_F(Art, FlipBooksHaveTheSequencesThatScreensPlay) {
    const struct {
        const char* file;
        std::vector<std::string> sequences;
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
        const std::string name =
            std::filesystem::path("Effect/View/" + std::string(book.file)).lexically_normal();
        const auto asset = FlipBookAsset::get(name + ".gaf");
        ASSERT_TRUE(asset) << name;
        EXPECT_GE(asset->frames, book.frames) << name;
        for (const std::string& sequence : book.sequences)
            EXPECT_TRUE(asset->sequence(sequence)) << name << " " << sequence;
    }
}
