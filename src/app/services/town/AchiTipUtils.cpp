/*
 * Queues the ids of completed achievements per role and plays them one after another as banners on
 * the town menu. The queue is written to the role's settings at every change, so restart can take
 * up the rest at the next login. A check in each frame holds everything back while the player is
 * outside the main screen or a story event is active, and it also plays the sound of new mail.
 */
#include "app/services/town/AchiTipUtils.h"

#include <nlohmann/json.hpp>

#include "app/Service.h"
#include "app/config/table/Tables.h"
#include "app/config/town/Achievement.h"
#include "app/events/LoginEvents.h"
#include "app/events/TownEvents.h"
#include "app/manager/IxoAudio.h"
#include "app/manager/ModuleUtils.h"
#include "app/model/GameSettings.h"
#include "app/model/UserInfoCache.h"
#include "app/model/social/MailListData.h"
#include "app/model/town/AchievementListData.h"
#include "app/services/town/AchiShow.h"
#include "app/services/town/MainService.h"
#include "engine/scene/Director.h"

namespace game {

namespace {

constexpr const char* QUEUE_KEY = "achi_show";
constexpr int BANNER_Z = 1000;
constexpr double ABOVE_CENTRE = 150;

}  // namespace

AchiTipUtils::AchiTipUtils() : listeners_(*ixo.evt) {
    listeners_.add(LOGIN_DATA, [this] { restart(); });
    listeners_.add(ACHIEVEMENT_COMPLETED,
                   [this](const AchievementChange& change) { add(change.achievement.id); });
    timers_.perFrame([this] { update(); });
}

void AchiTipUtils::restart() {
    cache_.clear();
    const auto kept = ixo.sets->getRole(QUEUE_KEY);
    // Parsing runs without exceptions: malformed text gives a discarded value, which fails the
    // integer test, so the queue simply starts empty.
    for (const auto& id : nlohmann::json::parse(kept.value_or("[]"), nullptr, false))
        if (id.is_number_integer()) cache_.push_back(id.get<int64_t>());
}

void AchiTipUtils::add(int64_t achievement) {
    const AchievementRow* row = ixo.data->find<AchievementRow>(achievement);
    if (!row || row->Ach_Type == AchievementType::CONDITION) return;
    if (!ixo.module->checkOpen(MODULE_ID::hall).open) return;
    cache_.push_back(achievement);
    store();
}

void AchiTipUtils::store() const { ixo.sets->addToRole(QUEUE_KEY, nlohmann::json(cache_).dump()); }

void AchiTipUtils::update() {
    if (!ixo.module->checkInMain()) return ixo.audio->stopLoopCommon();
    ixo.audio->playLoopCommon();
    bool& newMail = ixo.user->mail.sound;
    if ((cache_.empty() && !newMail) || ixo.ms->hasActiveEvent()) return;
    if (!cache_.empty()) showAchi();
    // The exchange clears the flag as it is read, so one notice plays the sound once.
    if (std::exchange(newMail, false)) ixo.audio->playCommon(sound::NEW_MAIL);
}

void AchiTipUtils::showAchi() {
    engine::Node& menu = *ixo.trigger->townMenu();
    auto banner = achishow_.lock();
    // The menu owns the banner and this class only watches it, so a new one is needed when the old
    // has gone or hangs on another menu.
    if (!banner || banner->parent() != &menu) {
        achishow_ = banner = std::make_shared<AchiShow>();
        menu.add(banner, BANNER_Z);
        const engine::Size screen = engine::director().screen();
        banner->setPosition(menu.fromScreen({screen.width / 2, screen.height / 2 + ABOVE_CENTRE}));
    } else if (!banner->getIsEnd()) {
        return;
    }
    const int64_t next = cache_.front();
    cache_.pop_front();
    // The shortened queue is saved before the banner starts, so a banner cut short by leaving
    // isn't shown again. An id without a row ends at once, and the next frame goes on to the
    // following one.
    store();
    ixo.sets->save();
    banner->start(next);
}

const Service achiTipUtils{&Registry::achiutils};

}  // namespace game
