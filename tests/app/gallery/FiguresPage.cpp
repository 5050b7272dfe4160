/*
 * Draws gallery pages with the figures of the game: dressed characters, actions cut into moments,
 * townsfolk, cards and battle numbers. Each page is a function that fills a root node when it is
 * called, and it gets the game ready with useGame(), directly or through landscape(), before it
 * makes a figure. Movement is made comparable by pausing nodes after a set time. Most places are
 * worked out from running counters, so the order of the calls decides where a figure stands.
 */
#include "app/components/figures/BattleEffectFactory.h"
#include "app/components/figures/Character.h"
#include "app/config/goods/ItemIds.h"
#include "app/module/battle/hud/DamageNumbers.h"
#include "app/module/common/figures/CharacterCard.h"
#include "app/module/common/figures/PetCardCell.h"
#include "app/module/common/figures/RoleAniWithEff.h"
#include "app/module/story/ParticleNode.h"
#include "app/module/story/figures/CharacterNPC.h"
#include "app/module/story/figures/NPCBehaviors.h"
#include "app/module/story/rewards/MainItemFly.h"
#include "tests/app/gallery/GameServices.h"
#include "tests/gallery/Gallery.h"

using namespace game;
using common::CharacterCard;
using common::CharacterCardOptions;
using story::CharacterNPC;
using story::NPCOptions;

namespace gallery {

namespace {

constexpr int64_t KNIGHT = 11000001, MAGE = 12100000, ARCHER = 15000001, BEAR = 10010046,
                  LION = 10090006, BOSS = 19010201, SPARK = 19010005;

void landscape(Node& root) {
    // Comes before the sprite, as with the figures on the other pages, so pages that call
    // landscape() don't need to call it themselves.
    useGame();
    put(root, make<Sprite>("View/Pve/Menu/menu0.png"), 568, 320);
}

/// Figures with all that they may have around them, and what leaders wear.
const Page CHARACTERS("characters", [](Node& root) {
    landscape(root);
    double x = 90;
    // Places a figure at the running x and moves on by 140. Below 1136 it stands in the lower row;
    // from there on it goes to the upper row, with x counted from 90 again, so 1136 becomes 90 and
    // 1276 becomes 230. The figure is returned for further changes.
    const auto next = [&](CharacterLook look, CharacterOptions options, const char* does) {
        const auto figure = put(root, make<Character>(look, options), x, x < 1136 ? 60 : 330);
        if (x >= 1136) figure->setX(x - 1136 + 90);
        figure->play(does, {.loop = true});
        x += 140;
        return figure;
    };
    const CharacterOptions all{
        .showBase = true, .autoFit = true, .showName = true, .showHPBar = true};
    // Stars 1 to 7 go with health from 14 to 98 percent, while star % 3 takes turns among three
    // ids: 10010048, 10010050, 10010046.
    for (int star = 1; star <= 7; ++star)
        next({.id = 10010046 + (star % 3) * 2, .star = star, .percent = star * 14.0}, all, "idle");
    // The seven figures end with x at 1070, still in the lower row. The jump to 1136 starts the
    // upper one.
    x = 1136;
    next({.id = 11000001}, {}, "idle");
    next({.id = 11000001, .weapon = 175020001, .wing = 172100001, .head = 171200002}, {}, "idle");
    next({.id = 11000001}, {}, "attack");
    next({.id = 11100001}, {}, "skill1")->setGray(true);
    next({.id = MAGE, .wing = 800100103}, {}, "idle");
    next({.tips = 15}, {}, "idle");
    next({.id = 5}, {}, "move");
});

/// Something that moves, held still after so many seconds.
void holdAfter(double seconds, const NodePtr& node) {
    // The node owns this timer, so the function holds a plain pointer to it; a shared one would
    // keep the node alive through itself.
    node->once(seconds, [node = node.get()] { node->pauseTree(); });
}

/// One action in a row of moments; they stand after three seconds.
void strip(Node& root, int64_t character, const char* does, double y) {
    constexpr int MOMENTS = 12;
    caption(root, does, 4, y + 110);
    // Twelve copies play the same action and figure i stops at i twelfths of its length. With an
    // action of 1.2 seconds, figure 0 stops at the start and figure 6 at 0.6 seconds.
    for (int i = 0; i < MOMENTS; ++i) {
        const auto figure = put(root, make<CharacterSkeleton>(character), 80 + i * 90, y);
        // The negative x scale mirrors the figure.
        figure->setScale(-0.7, 0.7);
        figure->setAction(does);
        holdAfter(figure->duration(does) * i / MOMENTS, figure);
    }
}

Page::Fill strips(std::vector<std::pair<int64_t, const char*>> rows) {
    // The rows are captured by value, because the page is filled long after the argument of
    // strips() is gone.
    return [rows](Node& root) {
        useGame();
        root.add(make<ColorLayer>(Color{96, 124, 140, 255}, root.size()));
        double y = 650;
        // y is lowered before a strip is drawn, so the rows stand at 523, 396, 269, 142 and 15. A
        // sixth would fall below the root.
        for (const auto& [character, does] : rows) strip(root, character, does, y -= 127);
    };
}

const Page MOVES("actions: moves", strips({{KNIGHT, action::MOVE},
                                           {KNIGHT, action::RUN},
                                           {BEAR, action::WIN},
                                           {BEAR, action::INJURED},
                                           {KNIGHT, action::DEAD}}));
const Page BLOWS("actions: blows", strips({{KNIGHT, action::ATTACK},
                                           {ARCHER, action::ATTACK},
                                           {MAGE, action::ATTACK},
                                           {BEAR, action::ATTACK},
                                           {MAGE, action::SING}}));
const Page SKILLS("actions: skills", strips({{KNIGHT, action::SKILL1},
                                             {KNIGHT, action::SKILL2},
                                             {KNIGHT, action::SKILL3},
                                             {ARCHER, action::SKILL1},
                                             {KNIGHT, action::COMBO}}));

const Page TOWNSFOLK("townsfolk", [](Node& root) {
    landscape(root);
    caption(root,
            "CharacterNPC: marks, a bubble, a circle, lying, coming; MainItemFly, ParticleNode", 20,
            630);
    const auto road = put(root, make<Node>(), 0, 0);
    const auto stand = [&](NPCOptions options) {
        const auto figure = make<CharacterNPC>(options);
        road->add(figure);
        // The page has to drive update() itself, frame by frame. The function is kept by the
        // figure, hence the plain pointer.
        figure->perFrame([figure = figure.get()](double seconds) { figure->update(seconds); });
        return figure;
    };
    stand({.nid = 60010001, .pos = {90, 330}})->dialogIcon().setVisible(true);
    stand({.nid = 60010002, .pos = {230, 330}})->quesIcon().setVisible(true);
    stand({.nid = 60010003, .pos = {370, 330}})->ques1Icon().setVisible(true);
    const auto pointed = stand({.nid = 60010004, .pos = {560, 330}, .flip = Facing::RIGHT});
    pointed->dialogIcon().setVisible(true);
    pointed->dialogHand().setVisible(true);
    story::resumeNormals(*stand({.nid = 60010005, .pos = {760, 330}}));

    const CharacterLook dressed{
        .id = KNIGHT, .weapon = 175020001, .wing = 172100001, .head = 171200002};
    stand({.look = dressed, .pos = {130, 90}, .flip = Facing::RIGHT, .showcircle = true});
    // Sets out from x 250 towards the right, so this one is seen walking while its neighbours
    // stand or lie.
    stand({.cid = BEAR, .pos = {250, 90}})->walk(1100);
    stand({.nid = 60010006, .pos = {620, 90}})->playAction(action::DEAD);
    stand({.nid = 60010007, .pos = {820, 90}, .isadd = true});
    put(root, make<story::ParticleNode>("Effect/Main/rain/fx_rain1_1.plist"), 568, 640);
    // The purse is the goal of the flight below and is given three times, as the call takes a list
    // of three nodes.
    const auto purse = put(root, make<Sprite>("Icon/Item/161020008.png"), 1060, 570);
    story::MainItemFly::fly(root, {*purse, *purse, *purse},
                            {.id = ITEM_COIN_ID, .num = 1200, .from = {900, 200}});
});

const Page CARDS("character cards", [](Node& root) {
    useGame();
    caption(root, "PetCardCell, full and empty; CharacterCard: grey, a region; RoleAniWithEff", 10,
            634);
    put(root, make<common::PetCardCell>(common::PetCardOptions{.rid = LION}), 160, 410);
    put(root, make<common::PetCardCell>(), 400, 510)->setScale(0.5);
    const auto card = [&](CharacterCardOptions options, double x, double y, double scale) {
        const auto card = put(root, make<CharacterCard>(options), x, y);
        // Multiplying the present x scale keeps a sign or factor that the card has set for itself,
        // such as a mirrored side; a plain setScale(scale) would overwrite it.
        card->setScale(card->scaleX() * scale, scale);
        return card;
    };
    // The same card function takes grey, a region, a shifted cut and the whole picture, so the
    // options can be compared side by side.
    card({.id = MAGE, .dir = Facing::RIGHT}, 400, 310, 0.3)->setGray(true);
    card({.id = KNIGHT, .rect = Rect{100, 300, 280, 300}, .fill = true}, 580, 520, 0.6);
    card({.id = BEAR, .left = 725, .dir = Facing::RIGHT, .fill = true}, 770, 510, 0.3);
    card({.id = ARCHER, .expand = CharacterCardOptions::WHOLE}, 1010, 200, 0.6);
    put(root, make<common::RoleAniWithEff>(CharacterLook{.id = KNIGHT, .star = 5}), 590, 240);
    put(root, make<common::RoleAniWithEff>(CharacterLook{.id = BEAR, .star = 2}), 770, 240);
    caption(root, "autoFocus", 10, 200);
    int place = 0;
    for (const int64_t id : {KNIGHT, LION, BOSS, SPARK}) {
        // Two columns and two rows: places 0 to 3 stand at (200, 40), (590, 40), (200, 130) and
        // (590, 130). The division place / 2 must stay one of integers to give the row.
        card({.id = id, .fill = true}, 200 + place % 2 * 390, 40 + place / 2 * 90, 0.45)
            ->autoFocus({840, 182});
        ++place;
    }
});

const Page BATTLE_NUMBERS("battle numbers", [](Node& root) {
    landscape(root);
    caption(root, "BattleNumFactory, after a third of a second; createEffect", 20, 630);
    // Everything that moves goes onto this node and not onto the root, so that one pause at the
    // end can hold it all.
    const auto field = put(root, make<Node>(), 0, 0);
    // Lives only until the page is filled, while the numbers it has put onto the field stay there.
    battle::BattleNumFactory numbers;
    // Five styles, each plain and critical: style 0 shows 1234 at x 60, style 4 shows 37234 at x
    // 860. The critical ones stand 120 lower.
    for (int style = 0; style <= 4; ++style)
        for (const bool crit : {false, true})
            numbers.showDamage(*field, {.value = 1234 + style * 9000,
                                        .pos = Vec2{60.0 + style * 200, crit ? 320.0 : 440.0},
                                        .toRight = true,
                                        .crit = crit,
                                        .style = style});
    // x is raised inside the options, before each use: the kinds stand at 110, 260 and 410, and
    // the shields carry on from there at 620, 830 and 1040.
    double x = -40;
    for (const int kind : {-1, -3, -4})
        numbers.showSpecial(*field, {.pos = Vec2{x += 150, 230}, .kind = kind});
    for (const int shield : {1, 2, 3})
        numbers.showSpecial(*field, {.pos = Vec2{x += 210, 230}, .shield = shield});
    numbers.showHealth(*field, {.value = 860, .pos = Vec2{120, 130}});
    numbers.showSpChange(*field, 150, Vec2{300, 110});
    numbers.showComboTotal(*field, {560, 150})->showDamage(48210);
    BattleEffectFactory::createEffect(*field, {.file = "effect_revive", .pos = {860, 60}});
    BattleEffectFactory::createEffect(
        *field, {.file = "effect_sing", .index = "_1_Add", .pos = {1030, 60}, .loop = true});
    // The numbers and effects are caught in mid-flight, since after their course there might be
    // little left to compare. A new effect must be a child of field to be held too.
    holdAfter(0.34, field);
});

}  // namespace

}  // namespace gallery
