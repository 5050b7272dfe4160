/*
 * Shows what a hero has gained after a step is done. The record already holds the new state, so
 * the pop-ups that compare before and after work on a copy and take the last step back: a quality,
 * a star, a rebirth or a former form, and for stars and rebirth also the skills that came along.
 * Each side's power is then shown from its own record. If the hero isn't found, the pop-ups leave
 * their views as they are.
 */
#include "app/module/heroes/character/foster/ResultPopups.h"

#include <algorithm>

#include "app/components/figures/Character.h"
#include "app/config/heroes/Character.h"
#include "app/manager/IxoAudio.h"
#include "app/model/PlayerRules.h"
#include "app/module/common/controls/TitleLight.h"
#include "app/module/common/figures/PetCardCell.h"
#include "app/module/common/icons/Badges.h"
#include "app/module/common/icons/Icons.h"
#include "app/module/heroes/character/foster/FosterHelpers.h"
#include "app/module/heroes/character/foster/Options.h"
#include "app/module/heroes/character/panel/BaseInfoUI.h"
#include "app/module/heroes/character/panel/HeroView.h"
#include "app/services/heroes/QualityManager.h"
#include "app/services/heroes/SkillManager.h"

namespace game::character {

using namespace engine;
using namespace common;

namespace {

/// What came with the growth is no part of what the hero was before.
void unlearn(CharacterRecord& hero, const std::vector<int64_t>& skills) {
    // Works on the caller's copy, so the player's own list stays whole. Ids that the hero never
    // learned are passed over.
    std::erase_if(hero.skill_list,
                  [&](const Learned& known) { return std::ranges::count(skills, known.id) > 0; });
}

/// The leader in his former form, where there was one.
CharacterRecord formerForm(CharacterRecord leader) {
    // Id 101 becomes 100 if the table has a row 100; otherwise the id stays and both sides show
    // the same form. Taking the record by value leaves the real leader alone.
    if (getCharacterRow(leader.id - 1)) --leader.id;
    return leader;
}

}  // namespace

void GrowthResult::showTitle(const std::vector<std::string>& words) {
    showTitleLight(view().get("n_title"), {.effects = words});
}

Controller::GuideButton GrowthResult::getGuideButton(std::string_view name) {
    if (name != "close") return {};
    return {&view(), &view().get("closeButton")};
}

// ---- quality and job ---------------------------------------------------------------------------

void QualityLvlUpPop::init() {
    const QualityResultOptions& options = arguments(QUALITY_LVL_UP);
    const CharacterRecord* hero = getBaseData(options.rid);
    if (!hero) return;
    const bool job = options.style == QualityResultOptions::JOB_CHANGE;
    CharacterRecord before = job ? formerForm(*hero) : *hero;
    // Quality 5 goes back to 4, but 1 stays 1. After a job change the quality is left alone, since
    // there the id is what differs.
    if (!job) before.evolve = std::max(before.evolve - 1, 1);

    const auto showSide = [&](const std::string& side, const CharacterRecord& shown) {
        // With a new job the two names differ by character. Otherwise both sides carry the hero's
        // own name, and only the addition for the quality differs.
        const std::string name =
            job ? characterName(shown.id) : getRoleName(hero->id) + qua::getCQua(shown.evolve);
        setQualityColor(write<Label>(view(), "t_" + side, name, 240), shown.evolve);
        charIconIn(view().get("n_" + side),
                   {{.id = shown.id, .star = shown.star, .qua = shown.evolve}});
        showPowerOf(view().get("n_" + side + "_p"), shown);
    };
    showSide("pre", before);
    showSide("cur", *hero);
    showTitle({job ? "View/Quality/zhuanzhi.gaf" : "View/Quality/shengping.gaf"});
    ixo.audio->playCommon(sound::GROWN);
}

// ---- stars and awakening -----------------------------------------------------------------------

void StarLvlUpPop::init() {
    const CharacterRecord* hero = getBaseData(arguments(STAR_LVL_UP).rid);
    if (!hero) return;
    CharacterRecord before = *hero;
    // With 4 stars now, the former side gets 3 and loses the skills that opened at the fourth. The
    // skills are looked up by the present star, not by the lowered one.
    --before.star;
    unlearn(before, skill::getOpenSkill(hero->id, hero->star));
    charIconIn(view().get("n_pre"), {iconOf(before)});
    charIconIn(view().get("n_next"), {iconOf(*hero)});
    showPowerOf(view().get("n_cur_p"), before);
    showPowerOf(view().get("n_next_p"), *hero);
}

// Runs apart from init(), so the record is looked up and checked again.
void StarLvlUpPop::didTransitedIn() {
    const CharacterRecord* hero = getBaseData(arguments(STAR_LVL_UP).rid);
    if (!hero) return;
    const std::vector<int64_t> opened = skill::getOpenSkill(hero->id, hero->star);
    view().get("n_effect").setVisible(!opened.empty());
    // front() needs at least one skill. If a star opens several, only the first is shown.
    if (!opened.empty()) {
        skillIconIn(view().get("n_skill"), {{.id = opened.front(), .rid = hero->id}});
        write(view(), "t_skill", ixo.text("foster.new_skill", skill::getSkillCName(opened.front())),
              330);
        playEffects(view().get("n_sparks"),
                    {"View/Skill/5050151.gaf", "View/Skill/5050151_Add.gaf"});
    }
    showTitle({"View/Star/5050021_zi05.gaf", "View/Star/5050021_zi05_Add.gaf"});
}

void StarLvlUpPop::onExit() { view().get("n_effect").setVisible(false); }

void AwakeSuccessPop::init() {
    // The card needs just the table row, so the player's record isn't asked for here.
    const CharacterRow* character = getCharacterRow(arguments(AWAKE_SUCCESS_POP).rid);
    if (!character) return;
    showTitle({"View/Awake/qianli.gaf"});
    Node& holder = view().get("n_animation");
    holder.removeChildren();
    holder.add(make<PetCardCell>(PetCardOptions{.rid = character->ID, .disableClick = true}));
}

// ---- rebirth -----------------------------------------------------------------------------------

void ReincarnatSuccessPop::init() {
    constexpr int FORMER_APTITUDE = 18;
    const int64_t id = arguments(REIN_SUCCESS_POP).id;
    const CharacterRecord* hero = getBaseData(id);
    if (!hero) return;
    const bool leader = isLeader(id);
    // For the leader a rebirth changes the form as well as the count, so both go back; a pet keeps
    // its id.
    CharacterRecord before = leader ? formerForm(*hero) : *hero;
    // The last entry stands for the rebirth just made. pop_back() must not meet an empty list,
    // hence the check.
    if (before.rebornLv() > 0) before.reincarnat_lev.pop_back();
    unlearn(before, skill::getReincarnatSkillList(id));

    showSide("pre", before, leader);
    showSide("cur", *hero, leader);
    for (const char* holder : {"n_pre_aptitude", "n_cur_aptitude"})
        showAptitude(view().get(holder), id);
    // The loop gave both sides the present aptitude. That stays for a pet, while the leader's
    // former side gets a fixed one, so this has to follow the loop.
    if (leader) aptitudeIn(view().get("n_pre_aptitude"), {.qua = FORMER_APTITUDE});
    showTitle({"View/Reincarnat/word.gaf", "View/Reincarnat/word_Add.gaf"});
    ixo.audio->playCommon(sound::GROWN);
}

void ReincarnatSuccessPop::showSide(const std::string& side, const CharacterRecord& hero,
                                    bool leader) {
    Node& stand = view().get("n_" + side + "_figure");
    // The stand is emptied so that another init() doesn't pile one figure on another.
    stand.removeChildren();
    // The leader is drawn as a whole figure in the form of the given record, so his former side
    // shows the former look; a pet gets an enlarged icon.
    if (leader)
        stand.add(make<Character>(lookOf(hero)));
    else
        createCharIcon({{.id = hero.id, .star = hero.star, .qua = hero.evolve}},
                       op().y(85).scale(1.3).to(stand));
    write(view(), "t_" + side, characterName(hero.id), 240);
    showPowerOf(view().get("n_" + side + "_p"), hero);
}

}  // namespace game::character
