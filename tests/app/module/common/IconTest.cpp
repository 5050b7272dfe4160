/*
 * Checks icons, heads, cards and the tips they open against the tables and the player's own data.
 * The fixture enters the game, since many pictures depend on the leader and on what the player
 * owns. Icons that need no finger or scene are created alone and read through mark; the rest go on
 * the UI layer with put and are tapped or held. A recurring concern is reuse: an icon or tip that
 * gets new data must show no trace of the old, be it a picture, a callback or a height. Tests look
 * up fitting rows by their properties, so they depend less on particular ids.
 */
#include "ChangeRow.h"
#include "app/BuildConfig.h"
#include "app/Play.h"
#include "app/config/battle/Skill.h"
#include "app/config/goods/ItemIds.h"
#include "app/config/goods/ItemRules.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/Character.h"
#include "app/config/heroes/Job_baoxiang.h"
#include "app/config/heroes/growth/Talent.h"
#include "app/events/EventManager.h"
#include "app/events/PlayerEvents.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichText.h"
#include "app/manager/LayerManager.h"
#include "app/model/UserInfoCache.h"
#include "app/model/goods/EquipListData.h"
#include "app/model/heroes/LeaderData.h"
#include "app/module/common/Options.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/common/icons/StarRow.h"
#include "app/module/common/tips/ItemTips.h"
#include "app/module/common/tips/SkillTip.h"
#include "app/services/heroes/SkillManager.h"
#include "engine/files/Files.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "engine/ui/Bar.h"

using namespace game;
using namespace game::common;
using engine::Label;
using engine::make;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr int64_t POTION = 164010024, ICON_HAT = 171300003, ICON_PET = 10050001, CARD = 180010001;

class Icons : public Play {
protected:
    Icons() { enter(); }

    /// On the screen, ready for a finger.
    template <class Icon = ItemIcon>
    static Icon& put(IconOptions options, engine::Vec2 at = {500, 200}) {
        // The layer keeps the icon alive, so the returned reference ends with the icon's removal.
        const auto icon =
            createIcon<Icon>(std::move(options), op().pos(at).to(*ixo.layers->uiLayer));
        frames(10);
        return *icon;
    }
    /// What a mark shows; "-" when it is hidden.
    static std::string mark(const View& view, const char* name) {
        return view.get(name).visible() ? view.get(name).describe() : "-";
    }
    // Null while no tip hangs on the layer, which the tests use to check that it has gone.
    static BaseTip* pressedTip() { return childOf<BaseTip>(*ixo.layers->uiLayer); }
    template <class Row>
    static const Row& first(auto test) {
        const auto& rows = ixo.data->all<Row>();
        const auto found = std::ranges::find_if(rows, test);
        // Without this a missing row would be read from beyond the table; the exception makes it a
        // plain test failure.
        if (found == rows.end()) throw std::logic_error("the table has no such row");
        return *found;
    }
};

}  // namespace

TEST_F(Icons, EverythingInTheTablesHasItsPicture) {
    const auto check = [](const std::string& file) {
        EXPECT_TRUE(engine::files::exists(file)) << file;
    };
    for (const auto& row : ixo.data->all<ItemRow>()) check(itemPicture(row.ID));
    for (const auto& row : ixo.data->all<EquipRow>()) check(itemPicture(row.ID));
    for (const auto& row : ixo.data->all<CardRow>()) check(itemPicture(row.ID));
    // A skill without an ICON of its own uses its id as the file name.
    for (const auto& row : ixo.data->all<SkillRow>())
        check("Icon/Skill/" + std::to_string(row.ICON ? row.ICON : row.Skill_ID) + ".png");
}

TEST_F(Icons, AnItemShowsTheMarksThatItsRecordAndOptionsAskFor) {
    const auto plain = createItemIcon({{.id = ICON_HAT, .num = 0, .level = 7, .star = 3}});
    // The record holds a count, a level and stars, but no option asks for them. A count of zero
    // stays hidden too, until showZero is set.
    EXPECT_EQ(mark(*plain, "num") + mark(*plain, "lvl") + mark(*plain, "panel.stars"), "---");

    const auto icon = createItemIcon({.showStars = true, .showLevel = true, .showZero = true});
    EXPECT_EQ(mark(*icon, "bg") + mark(*icon, "content"), "--");
    // Ten stars fill the first tier, and the eleventh starts the moon at 0 percent. 32 stars fill
    // the sun.
    for (const auto& [star, tier, percent] :
         {std::tuple{0, "star", 0}, {10, "star", 100}, {11, "moon", 0}, {32, "sun", 100}}) {
        icon->setData({.id = ICON_HAT, .num = 0, .level = 7, .star = star});
        EXPECT_THAT(mark(*icon, "panel.stars.pcs"), HasSubstr(tier));
        EXPECT_EQ(icon->get<engine::Bar>("pcs").percent(), percent);
    }
    // The count reads "0" and the level ":7", which together make "0:7".
    EXPECT_EQ(mark(*icon, "num") + mark(*icon, "lvl"), "0:7");

    const auto slot = createItemIcon({.data = {ICON_HAT}, .showBgIfNoData = true, .itemType = 5});
    // An emptied icon normally hides its background. Here it keeps one, chosen by itemType and not
    // by a record.
    slot->setData({});
    EXPECT_THAT(mark(*slot, "bg"), HasSubstr("common_item_icon_bg_5"));
}

TEST_F(Icons, TheFinestGradesShineUnlessGreyBareOrOnASlowPhone) {
    const auto icon = createItemIcon({{.id = POTION, .quality = 9}});
    // The effect's node may be visible yet empty, so both conditions are needed.
    const auto shines = [&] {
        return icon->gradeEffect().visible() && !icon->gradeEffect().children().empty();
    };
    EXPECT_THAT(mark(*icon, "bg"), HasSubstr("yellow"));
    EXPECT_TRUE(shines());
    icon->setGray(true);
    EXPECT_FALSE(shines());
    icon->setGray(false);
    icon->setData({.id = POTION, .quality = 7, .hideBg = true});
    EXPECT_FALSE(shines());
    // The switch is global and is read while the data is set. It goes back before the check, so
    // that a failure cannot leave it on for other tests.
    build.LOW_SWITCH = true;
    icon->setData({.id = POTION, .quality = 7});
    build.LOW_SWITCH = false;
    EXPECT_FALSE(shines());
}

TEST_F(Icons, AFragmentShowsWhatItBelongsTo) {
    const std::string leader = "Char/" + std::to_string(ixo.user->leader.id);
    const auto& part =
        first<ItemRow>([](auto& row) { return row.KIND == ItemKind::EQUIP_FRAGMENT; });
    const auto icon = createItemIcon();
    // A fragment shows the picture of what it builds, with the "frag" mark on it. The chip for all
    // belongs to nothing in particular, so it keeps an item picture and has no mark.
    for (const auto& [id, picture, marked] : {std::tuple{ITEM_CHIP_LEADER, leader, true},
                                              {petFragment(ICON_PET), "Char/10050001", true},
                                              {part.ID, "Item/" + std::to_string(part.C_ID), true},
                                              {ITEM_CHIP_ALL, "Item/166040010", false}}) {
        icon->setData(id);
        EXPECT_THAT(mark(*icon, "content"), HasSubstr(picture));
        EXPECT_EQ(icon->get("frag").visible(), marked) << id;
    }
}

TEST_F(Icons, AJobsChestFollowsTheLeadersCalling) {
    // The two callings must get different first items, or the change below could not be seen.
    const auto& chest = first<Job_baoxiangRow>(
        [](auto& row) { return row.Mofashi.at(0).id != row.Chuxinzhe.at(0).id; });
    ItemIcon& icon = put({{.id = chest.ID, .num = 5}});
    EXPECT_THAT(mark(icon, "content"), HasSubstr(std::to_string(chest.Chuxinzhe[0].id)));
    // The count comes from the chest's content, not from the 5 in the record.
    EXPECT_EQ(mark(icon, "num"), std::to_string(chest.Chuxinzhe[0].count));

    ixo.user->leader.id =
        first<CharacterRow>([](auto& row) { return row.Job_Type == Job::MAGE; }).ID;
    // The icon gets no new data here. Changing the leader's id alone does not tell it either; the
    // event makes it choose again.
    ixo.evt->post(CHANGE_JOB_SUCCESS, {});
    EXPECT_THAT(mark(icon, "content"), HasSubstr(std::to_string(chest.Mofashi[0].id)));
}

TEST_F(Icons, UnknownIdsGetTheDefaultPictureAndATipThatDoesNoHarm) {
    allowLogged("icon not found:");
    put({.data = {.id = 169999999}}).showTip();
    put<CharIcon>({.data = {.id = 19999999, .level = 3}}).showTip();
    SkillIcon& skill = put<SkillIcon>({.data = {.id = 29999999, .rid = 7}});
    skill.showTip();
    EXPECT_THAT(mark(skill, "content"), HasSubstr("skill_non"));
    // With no row to describe, the tip falls back on the bare id.
    EXPECT_TRUE(says("29999999"));
}

TEST_F(Icons, OnAndroidTheLastPictureAskedForStays) {
    // Under this name pictures arrive some frames after they are asked for, so requests can
    // overtake one another. The name is reset once they are made.
    engine::platform::setName("android");
    ItemIcon& icon = put({});
    icon.setData(164010076);
    // Asked for before the first picture has come. The earlier one must not cover this one when it
    // arrives late.
    icon.setData(164010077);
    ItemIcon& other = put({{164010078}});
    other.setData(164010079);
    expectLogged("icon not found:");
    // An unknown id gets the default picture at once, and the picture still on its way for the
    // previous id must not replace it.
    other.setData(169999999);
    engine::platform::setName({});
    // Waits until a picture is there, for 5000 frames at the most. The further 30 give a late one
    // the chance to do damage.
    for (int i = 0; i < 5000 && icon.picture().describe().empty(); ++i) frames(1);
    frames(30);
    EXPECT_THAT(mark(icon, "content"), HasSubstr("164010077"));
    EXPECT_THAT(mark(other, "content"), HasSubstr("common_img_none"));
}

TEST_F(Icons, APressedTipStaysOnTheScreenAndGoesWithTheFingerOrTheIcon) {
    // Near the left edge and the top, where a tip centred above the icon would leave the screen.
    ItemIcon& icon = put({.data = {POTION}, .enableTipOnIcon = true}, {50, 590});
    engine::Rect seen;
    // The tip goes when the finger lifts, so after hold it is too late to measure it. Its last
    // place is noted in each frame while it exists.
    icon.perFrame([&] { seen = pressedTip() ? pressedTip()->screenRect() : seen; });
    hold(icon.button(), 0.4s);
    EXPECT_DOUBLE_EQ(seen.x, 0);
    // With no room above, the tip hangs below: its top edge meets the icon's lower edge. Further
    // down the screen, as tested next, it stands on the icon's top edge.
    EXPECT_DOUBLE_EQ(seen.top(), icon.screenRect().y);
    EXPECT_FALSE(pressedTip());

    icon.setPosition(500, 100);
    icon.showTip();
    EXPECT_DOUBLE_EQ(pressedTip()->screenRect().y, icon.screenRect().top());
    icon.remove();
    EXPECT_FALSE(pressedTip());
}

TEST_F(Icons, BuyingWinsOverTheTipScreenAndOutlivesTheIcon) {
    int bought = 0;
    // Both onBuy and the tip screen are asked for; the tap must lead to buying.
    ItemIcon& icon = put({.data = {.id = POTION, .num = 4, .cost = 75, .currency = ITEM_DIAMOND_ID},
                          .enableTipOnScreen = true,
                          .onBuy = [&](Controller& buy) { bought += buy.popSelf(); }});
    tap(icon.button());
    ASSERT_TRUE(shows(BUY));
    EXPECT_EQ(text("count") + " for " + text("price"), "4 for 75");
    // The buy screen must keep what it needs for itself, as its icon is gone before the purchase
    // is made.
    icon.remove();
    tap("buy");
    frames(30);
    EXPECT_EQ(bought, 1);
    EXPECT_FALSE(shows(BUY));

    give(POTION, 6);
    // With both kinds of tip enabled, a short tap opens the screen. The 6 is what the player
    // holds, and without onBuy there is no button to buy.
    tap(put({.data = {POTION}, .enableTipOnIcon = true, .enableTipOnScreen = true}).button());
    EXPECT_TRUE(shows(TIP));
    EXPECT_EQ(text("has"), "6");
    EXPECT_FALSE(shows("buy"));
}

TEST_F(Icons, ARefilledHolderSellsItsNewGoods) {
    const auto holder = ex::node(op().pos(300, 300).to(*ixo.layers->uiLayer));
    int64_t bought = 0;
    // The holder is filled twice, and the second filling must replace the callback along with the
    // picture. The id is copied into each callback, so bought tells which one ran.
    for (const int64_t id : {POTION, ICON_HAT})
        itemIconIn(*holder, {.data = {id}, .onBuy = [&bought, id](Controller&) { bought = id; }});
    frames(10);
    tap("btn");
    tap("buy");
    EXPECT_EQ(bought, ICON_HAT);
}

TEST_F(Icons, AnIconMayBeRemovedByItsOwnTap) {
    // The icon drops out of the tree while its own handler is running, so the tap must keep it
    // alive until the handler returns.
    tap(put({{POTION}}).onClick([](BaseIcon& icon) { icon.remove(); }).button());
    EXPECT_FALSE(childOf<ItemIcon>(*ixo.layers->uiLayer));
}

TEST_F(Icons, AScreensOwnNodeIsFoundBeforeThatOfAnIcon) {
    const auto view = make<View>("View/Common/DropDetailUI.csb");
    // Taken before the icon goes in, which brings a "content" node of its own. The search by name
    // must still end at this one.
    const engine::Node& list = view->get("content");
    itemIconIn(view->get("icon"), {{POTION}});
    EXPECT_EQ(&view->get("content"), &list);
}

TEST_F(Icons, AHeadShowsQualityStarsAndLevel) {
    const auto icon = createCharIcon();
    // The values sit on the borders between frames: 3 is still green and 4 blue, 10 purple and 11
    // orange, 20 red and 21 yellow.
    for (const auto& [qua, frame] : {std::pair{1, "normal"},
                                     {3, "green"},
                                     {4, "blue"},
                                     {10, "purple"},
                                     {11, "orange"},
                                     {20, "red"},
                                     {21, "yellow"}}) {
        icon->setData({.id = ICON_PET, .qua = qua});
        EXPECT_THAT(mark(*icon, "bg"), HasSubstr(frame));
    }
    EXPECT_EQ(mark(*icon, "panel.level"), "-");

    const auto starsAt = [&](int star) {
        icon->setData({.id = ICON_PET, .level = 135, .star = star});
        std::vector<double> places;
        for (const auto& each : childOf<StarRow>(icon->get("panel.stars"))->children())
            places.push_back(each->position().x);
        return places;
    };
    EXPECT_THAT(starsAt(1), ElementsAre(0));
    // Up to four stars stand 20 apart around the middle. Five would be wider, so they close up to
    // 15 and keep the same span from -30 to 30.
    EXPECT_THAT(starsAt(4), ElementsAre(-30, -10, 10, 30));
    EXPECT_THAT(starsAt(5), ElementsAre(-30, -15, 0, 15, 30));
    ixo.layers->uiLayer->add(icon);
    // Level 135 is told as reborn with 135 - 100 = 35. The icon has to be on the layer for says to
    // find the text.
    EXPECT_TRUE(says("Reborn Lv.35"));

    icon->setGray(true);
    EXPECT_FALSE(icon->get("panel.stars").visible());
    icon->setGray(false);
    EXPECT_TRUE(icon->get("panel.stars").visible());
}

TEST_F(Icons, ACardGrowsInItsFlash) {
    EquipCard& card = put<EquipCard>({{.id = CARD, .num = 3, .level = 0}});
    // Level 0 hides the flag, while the count is shown with its sign.
    EXPECT_EQ(mark(card, "lv_flag") + mark(card, "lab_card_count"), "-×3");
    bool done = false;
    card.playLvUpEffect({.id = CARD, .level = 1}, [&] { done = true; });
    frames(14);
    // The callback comes in the midst of the flash, within 14 frames, and not at its end. The new
    // level is read after 30 more.
    EXPECT_TRUE(done);
    EXPECT_TRUE(says("+1"));
    frames(30);
    EXPECT_EQ(mark(card, "card_lv"), ":1");
}

// ---- tips --------------------------------------------------------------------------------------

TEST_F(Icons, AnEquipmentTipPrefersTheOwnedPiece) {
    const auto life = [](int level) {
        return std::to_string(getEquipAttributes(*ixo.data, ICON_HAT, level)[0].attri);
    };
    ixo.user->equips.addEquip({.guid = 77, .id = ICON_HAT, .level = 10});
    // Guid 77 is owned at level 10, which beats the level 2 of the record. The unknown guid 78
    // below leaves the record's level in force.
    const auto tip = createItemTip({{.id = ICON_HAT, .level = 2, .guid = 77}});
    EXPECT_EQ(mark(*tip, "val_1"), life(10));
    EXPECT_EQ(mark(*tip, "att_4"), "-");
    tip->setData({.id = ICON_HAT, .level = 2, .guid = 78});
    EXPECT_EQ(mark(*tip, "val_1"), life(2));
}

TEST_F(Icons, DestinySkillsWakeWithTheBlessing) {
    const auto& weapon = first<EquipRow>([](auto& row) { return row.Destiny_Skill.size() == 2; });
    const auto tip = createItemTip({{.id = weapon.ID}});
    const auto active = [&](std::optional<int> bless) {
        tip->setData({.id = weapon.ID, .bless_level = bless});
        // A skill that is awake ends its line with the "active" words, so counting such lines
        // counts the skills awake.
        return std::ranges::count_if(
            childOf<ex::RichText>(tip->get("des.txt_bless"))->elements(),
            [](auto& line) { return line.text.ends_with(ixo.text("goods.bond_active")); });
    };
    // With no blessing given nothing is awake; level 0 wakes the first skill and level 2 both. The
    // tip keeps the last state, which the next check reads.
    EXPECT_THAT((std::vector{active({}), active(0), active(2)}), ElementsAre(0, 1, 2));
    EXPECT_THAT(childOf<ex::RichText>(tip->get("des.txt_bless"))->elements().back().text,
                HasSubstr("Life +2080."));

    // The hat has no destiny skills, so the reused tip must shrink to the height of a new one.
    tip->setData({.id = ICON_HAT});
    EXPECT_EQ(tip->height(), createItemTip({{.id = ICON_HAT}})->height());
}

TEST_F(Icons, AChestTipListsItsChoices) {
    createItemIcon({{164010058}})->showTipOnScreen();
    frames(10);
    // The second row of the list: its second place holds the expected choice, and the unused third
    // place is hidden.
    const auto& second = dynamic_cast<View&>(item("list", 1));
    EXPECT_EQ(childOf<ItemIcon>(second.get("i2.icon"))->record().id, 175350003);
    EXPECT_FALSE(second.get("i3").visible());

    expectLogged("function data not found");
    // A potion is no chest. Building its tip must log the missing data and still come through.
    make<ChestTip>(TipContent{{POTION}});
}

TEST_F(Icons, AHeroTipTellsThePowerOfAnOwnedOneOnly) {
    put<CharIcon>({iconOf(ixo.user->leader)}).showTip();
    EXPECT_TRUE(shows("power"));
    // Takes the first tip away, or its "power" node would be found again for the second.
    ixo.layers->uiLayer->removeChildren();
    put<CharIcon>({{10050003}}).showTip();
    EXPECT_FALSE(shows("power"));
}

TEST_F(Icons, ASkillTipSaysWhatOpensItAndWhatItsLevelIsWorth) {
    // Builds a tip for the first skill that passes the test and returns its line on what opens it,
    // or "-" if that is hidden.
    const auto unlock = [&](auto test) {
        return mark(*make<SkillTip>(TipContent{{first<SkillRow>(test).Skill_ID}}), "Text_4");
    };
    EXPECT_EQ(unlock([](auto& row) { return row.Skill_Star == 3; }), "Opens with star 3");
    EXPECT_EQ(unlock([](auto& row) { return row.Skill_Star == 0; }), "-");
    // Makes sure that a value above 100 exists. Such a value is told as a level, a small one as a
    // star.
    changeRow<SkillRow>(first<SkillRow>([](auto&) { return true; }).Skill_ID,
                        [](SkillRow& row) { row.Skill_Star = 120; });
    EXPECT_THAT(unlock([](auto& row) { return row.Skill_Star > 100; }), HasSubstr("at level"));

    // Both growth values must be above zero, or a wrong number of steps would not show in the
    // result.
    const int64_t blow = first<SkillRow>([](auto& row) {
                             const SkillValues values = skill::getSkillAttri(row.Skill_ID);
                             return values.gp > 0 && values.ga > 0;
                         }).Skill_ID;
    const SkillValues values = skill::getSkillAttri(blow);
    // Gives the skill a text that prints both values, so the sums can be read from it.
    changeRow<SkillRow>(blow, [](SkillRow& row) { row.Skill_Dsr = 300054; });
    // Star 3 means two steps of growth on top of the base: with a base of 100 and a growth of 10
    // the first value would be 100 + 2 * 10 = 120.
    EXPECT_THAT(skillDescription(blow, 0, 3, engine::WHITE),
                HasSubstr(formatText("star {1}% + {2}", values.bp + 2 * values.gp,
                                     values.ba + 2 * values.ga)));
}
