/*
 * Builds the isles of the world map and, on demand, the areas of a chapter, and lights them by the
 * player's progress. The constructor reads the chapters and calls showProgress(), which picks each
 * isle's picture; loadChapter() uses that choice for the detail it builds on first need. Chapters
 * and areas are both spots with a light, so select() and rest() serve either. Area touches go out
 * through areaTouched, and cleanDetail() drops the built details with their areas.
 */
#include "app/module/campaign/map/WorldMap.h"

#include <stdexcept>

#include "app/BuildConfig.h"
#include "app/Registry.h"
#include "app/components/ReminderRender.h"
#include "app/config/Folders.h"
#include "app/extension/AssetCache.h"
#include "app/extension/Ex.h"
#include "app/module/campaign/map/AreaView.h"
#include "app/services/ReminderChecker.h"
#include "app/utils/GameUtils.h"
#include "engine/anim/FlipBook.h"
#include "engine/anim/Skeleton.h"

namespace game::campaign {

using namespace engine;

namespace {

constexpr double EFFECT_SCALE = 0.40625, DETAIL_SCALE = 0.406;
constexpr const char* AMBIENT[] = {
    "chengbaoqizipiao", "chuan",           "feixingdao", "haishuiliu", "huoche",
    "kuangdong",        "liutangyanjiang", "pailang",    "pubu",       "reqiqiu",
    "shuishangdao",     "xuanwo",          "yanwu",      "zhangyushui"};

Color grey(double part) {
    // Rounds to the nearest step: 0.25 gives 63.75 and so 64.
    const auto value = uint8_t(255 * part + 0.5);
    return {value, value, value};
}

/// Takes the children "1", "2" … out of a node, and gives where they stood.
std::vector<Vec2> loadPoints(Node& node) {
    // The count so far names the next child, so the search ends at the first gap: "1", "2" and "4"
    // give two points.
    std::vector<Vec2> points;
    while (Node* point = node.find(std::to_string(points.size() + 1))) {
        points.push_back(point->position());
        point->remove();
    }
    return points;
}

}  // namespace

// ---- lights ------------------------------------------------------------------------------------

void Spot::select() const {
    Node& light = node->get("light");
    // A running pulse would otherwise tint over the steady colour.
    light.stopActions();
    light.setColor(grey(0.25));
}

// A highlighted spot pulses in a loop of 3 seconds, others go dark. A change of isHighlight shows
// only after another call.
void Spot::rest() const {
    Node& light = node->get("light");
    light.stopActions();
    light.setColor(BLACK);
    if (isHighlight)
        light.run(
            act::forever(act::sequence(act::tintTo(1.5, grey(0.35)), act::tintTo(1.5, grey(0.2)))
                             .ease("sineInOut")));
}

// ---- the whole map -----------------------------------------------------------------------------

namespace {

/// The lamp of one of the first isles burns again when the player sets out for the next one; but
/// the first of all waits for the fifth.
bool isLit(int chapter, int currentChapter) {
    constexpr int FIRST_ISLES = 4, LAST_LAMP = 5;
    // Chapter 2 is lit from chapter 3 on and chapter 4 from 5, but chapter 1 only from 6. Later
    // chapters are never lit.
    return chapter <= FIRST_ISLES && currentChapter > (chapter == 1 ? LAST_LAMP : chapter);
}

}  // namespace

WorldMap::WorldMap(Node& map, int currentChapter) : map_(map) {
    for (auto& [number, data] : getMapData(*ixo.data)) {
        // Ending at the first number too high relies on the data coming in rising order.
        if (number > MAX_CHAPTER) break;
        const std::string name = std::to_string(number);
        Sprite* const isle = map.parent()->find<Sprite>(map.name() + "." + name);
        if (!isle) throw std::runtime_error("chapter:" + name + " not found.");
        // The data is moved away here, so the title below reads it from the chapter.
        Chapter& chapter = chapters_[number] = {{number, isle}, std::move(data), loadPoints(*isle)};
        isle->get<Label>("title").setText(
            ixo.text("campaign.chapter_sign", number, ixo.string(chapter.data.Chapter_Name)));
    }
    showProgress(currentChapter);
    if (!build.LOW_SWITCH) loadEff();
}

void WorldMap::showProgress(int currentChapter) {
    for (auto& [number, chapter] : chapters_) {
        // buildDetail() uses this name for the large picture as well.
        chapter.picture = (isLit(number, currentChapter) ? "lit_" : "") + std::to_string(number);
        // The empty name stands for the isle itself, whose light needs the matching picture.
        for (const char* layer : {"", "light"}) {
            Node& isle = *layer ? chapter.node->get(layer) : *chapter.node;
            dynamic_cast<Sprite&>(isle).setPicture("View/Map/isle_" + chapter.picture + ".png");
        }
        chapter.node->get("mist").setVisible(number > currentChapter);
        chapter.node->get("sign").setOpacity(number > currentChapter ? 150 : 255);
        chapter.isHighlight = number == currentChapter;
        chapter.rest();
    }
}

std::vector<std::string> WorldMap::effectFiles() {
    if (build.LOW_SWITCH) return {};
    std::vector<std::string> files{std::string(EFFECT_PATH) + "Map/zhangyu/zhangyu"};
    for (const char* name : AMBIENT) files.push_back(ex::flipBookFile("Map", name));
    return files;
}

void WorldMap::loadEff() {
    const ex::Op layer = op().scale(EFFECT_SCALE).to(map_.get("effect"));
    for (const char* name : AMBIENT)
        ex::effect(layer.with(op().path("").file(ex::flipBookFile("Map", name)).loop(true)));
    ex::skeleton(layer.with(op().path(std::string(EFFECT_PATH) + "Map/")
                                .file("zhangyu")
                                .pos(605, -1195)
                                .animation({.name = "animation", .loop = true})));
}

WorldMap::Chapter* WorldMap::chapter(int number) {
    const auto found = chapters_.find(number);
    return found == chapters_.end() ? nullptr : &found->second;
}

WorldMap::Chapter* WorldMap::chapterAt(Vec2 screenPoint) {
    for (auto& [number, chapter] : chapters_)
        if (chapter.node->containsScreenPoint(screenPoint) &&
            judgeInNode(chapter.node->fromScreen(screenPoint), chapter.pts))
            return &chapter;
    return nullptr;
}

void WorldMap::showSigns(bool shown) {
    for (const auto& [number, chapter] : chapters_)
        for (const char* sign : {"light", "sign"}) chapter.node->get(sign).setVisible(shown);
}

// ---- a chapter ---------------------------------------------------------------------------------

void WorldMap::loadChapter(Chapter& chapter, int64_t currentArea) {
    // Built once and kept until cleanDetail(), while the loop below follows the progress on each
    // call.
    if (!chapter.detail) buildDetail(chapter);
    for (auto& [id, area] : chapter.areas) {
        // Area numbers are compared as an order of progress: in a chapter already passed all areas
        // show and none is highlighted.
        area.node->setVisible(id <= currentArea);
        area.isHighlight = id == currentArea;
        area.rest();
        ReminderRender::of(area.button()).check(checker::checkFortress(*area.data->row));
    }
}

void WorldMap::buildDetail(Chapter& chapter) {
    const std::string number = std::to_string(chapter.idx), folder = "View/Pve/Map/";
    View& view = *(chapter.detail = make<View>(folder + number + "/Detail.csb"));
    chapter.node->add(chapter.detail);
    chapter.node->setZ(map_.get("effect").z() + 1);  // no balloon drifts over its buttons
    ex::sprite(op().img(folder + chapter.picture + ".png")
                   .scale(DETAIL_SCALE)
                   .pos(view.contentRect().centre())
                   .z(-1)
                   .to(view));
    for (const MapArea& data : chapter.data.areas) {
        const std::string id = std::to_string(data.row->ID);
        Node* const node = view.find(id);
        if (!node) throw std::runtime_error("chapter:" + number + " area:" + id + " not found.");
        // The touch handler and the controller's selection refer to this entry, so it must stay in
        // place until cleanDetail(). It also points into chapter.data.areas, which must not change
        // meanwhile.
        Area& area = chapter.areas[data.row->ID] = {{data.row->ID, node}, &data};
        node->get<Button>("level.btn").setPicture(landmarkOf(data.row->ID));
        Label& name = node->get<Label>("level.name");
        name.setText(ixo.string(data.row->NAME_ID));
        // Fits the plate to the text just set: a name 100 wide gets a plate of 128.
        node->get("level.plate").setSize({name.width() + 28, node->get("level.plate").height()});
        view.clicks().addTouch(area.button(), [this, &area](TouchPhase phase, const Touch&) {
            areaTouched(area, phase);
        });
    }
}

void WorldMap::cleanDetail() {
    for (auto& [number, chapter] : chapters_) {
        if (!chapter.detail) continue;
        // Emptied so that loadChapter() builds anew, and removed before the areas its touch
        // handlers refer to are cleared.
        std::exchange(chapter.detail, nullptr)->remove();
        // Undoes the raise above the effects made in buildDetail().
        chapter.node->setZ(0);
        chapter.areas.clear();
    }
}

}  // namespace game::campaign
