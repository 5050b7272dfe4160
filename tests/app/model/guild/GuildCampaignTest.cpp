/*
 * Checks how far a guild has come in its campaign: the percentage of a stage, which stages and
 * areas are open, and the booty they offer. The fixture is its own AttribCalculator and sets
 * itself as ixo.calculator, so the life that wounds are measured against comes from the stub
 * below. Tests build a campaign with the helpers and pass it to the rules, some of which also take
 * an area from the tables.
 */
#include "app/config/battle/Monster.h"
#include "app/config/campaign/Stage.h"
#include "app/config/heroes/Attribute.h"
#include "app/model/Player.h"
#include "app/model/guild/GuildCampaignProgress.h"
#include "app/model/heroes/AttribCalculator.h"

using namespace game;
using testing::ElementsAre;

namespace {

/// Two areas of two stages; a monster has a hundred times its id as life.
class GuildCampaignProgress : public Player, AttribCalculator {
protected:
    GuildCampaignProgress() {
        ixo.calculator = this;
        tables.put<MonsterRow>({{.ID = 1}, {.ID = 3}});
        tables.put<Fortress_ghRow>(
            {{.ID = 1, .STAGE_LIST = {11, 12}}, {.ID = 2, .STAGE_LIST = {21, 22}}});
        // Both stages list drop 8, which the merged booty must name once.
        tables.put<Stage_ghRow>({{{.Stage_ID = 11, .Follow_Stage_ID = 12, .Show_Drop = {{7}, {8}}}},
                                 {{.Stage_ID = 12, .Show_Drop = {{8}, {9}}}}});
    }
    const Fortress_ghRow& area(int id) const { return *tables.find<Fortress_ghRow>(id); }
    static GuildCampaign with(std::vector<GuildCampaign::Stage> stages) {
        return {{{1, std::move(stages)}}};
    }
    static Wounds wounded(int64_t monster, double cost) {
        return {.monster_id = monster, .cost_hp = cost};
    }

private:
    RoleAttrib calc_role_attrib(const CharacterRecord&, const Account&) const override {
        return {};
    }
    MonsterAttrib mcalculate(int64_t monster, std::span<const double>) const override {
        MonsterAttrib result;
        result.attrib_list.set_attrib(Attrib::MAXHP, 100.0 * double(monster));
        return result;
    }
};

}  // namespace

TEST_F(GuildCampaignProgress, OnlyDeathsCompleteAStage) {
    EXPECT_EQ(getStageProcess(with({}), 11), 0);
    EXPECT_EQ(getStageProcess(with({{11, STAGE_HELD}}), 11), 100);
    EXPECT_EQ(getStageProcess(with({{11, STAGE_IN_PROGRESS}}), 11), 0);
    // A cost of -1 marks a death. Monster 1 has lost its 100 and monster 3 has lost 100 of 300, so
    // 200 of 400 are gone, which is 50 percent.
    EXPECT_EQ(
        getStageProcess(with({{11, STAGE_IN_PROGRESS, {wounded(1, -1), wounded(3, 100)}}}), 11),
        50);
    // 5000 is far above the life of 100, but the monster isn't marked dead, so the stage stops at
    // 99.
    EXPECT_DOUBLE_EQ(getStageProcess(with({{11, STAGE_IN_PROGRESS, {wounded(1, 5000)}}}), 11), 99);
    EXPECT_EQ(getStageProcess(with({{11, STAGE_IN_PROGRESS, {wounded(0, -1)}}}), 11), 0)
        << "nobody knows this one";
}

TEST_F(GuildCampaignProgress, StagesAndAreasOpenOneAfterAnother) {
    const GuildCampaign fresh = with({{11, STAGE_IN_PROGRESS, {wounded(1, 10)}}}),
                        halfWay = with({{11, STAGE_HELD}}),
                        through =
                            with({{11, STAGE_HELD}, {12, STAGE_IN_PROGRESS, {wounded(1, -1)}}});
    EXPECT_EQ(enabledStages(fresh, area(1)), 1);
    EXPECT_EQ(enabledStages(halfWay, area(1)), 2);
    EXPECT_EQ(getFortressProcess(with({{11, STAGE_IN_PROGRESS}}), 1), 0);
    EXPECT_FALSE(isAreaLocked(fresh, area(1)));
    EXPECT_TRUE(isAreaLocked(halfWay, area(2)));
    // Stage 12 isn't held yet, but its one recorded monster is dead, and that is enough to open
    // the next area.
    EXPECT_FALSE(isAreaLocked(through, area(2)));
    EXPECT_FALSE(isAreaLocked({{{2, {{21, STAGE_HELD}, {22, STAGE_SMOULDERING}}}}}, area(2)))
        << "held, though the first isn't";

    EXPECT_THAT(getOpenStages(fresh), ElementsAre(11));
    EXPECT_THAT(getOpenStages(halfWay), ElementsAre(11, 12));
    EXPECT_THAT(bootyOnOffer(halfWay), ElementsAre(7, 8, 9));
}
