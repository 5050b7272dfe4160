/*
 * Moves the leader, his pets and his guests along the road as one line. players_ holds them in
 * walking order, rebuilt by lineUp after a change to pets_ or guests_, and each member follows the
 * one before him. update first sends the followers on their way and then moves everybody.
 */
#include "app/module/town/main/Party.h"

#include <algorithm>
#include <cmath>

#include "app/Registry.h"
#include "app/config/heroes/Character.h"
#include "app/config/table/Tables.h"
#include "app/config/text/FormatText.h"
#include "app/module/town/main/MainDefine.h"
#include "engine/base/Log.h"

namespace game::town {

using story::CharacterNPC;

namespace {

constexpr int MASTER_DEPTH = 9100, FOLLOWER_DEPTH = 9000;
constexpr double COMPANION_SPACING = 200;

// The extra followDistance keeps a member from starting at every small step. With widths 80 and 60
// the gap is 10 + 70 = 80, and he starts when more than 90 away: from 400 he goes to 420 behind a
// figure at 500, or to 380 behind one at 300.
void follow(CharacterNPC& member, const CharacterNPC& ahead, const CharacterNPC& master) {
    const double distance = ahead.x() - member.x();
    const double gap = MainDefine::playerGap + (ahead.weight().width + member.weight().width) / 2;
    if (std::abs(distance) <= gap + MainDefine::followDistance) return;
    const double place = ahead.x() - std::copysign(gap, distance);
    member.speed = master.speed;
    master.moveAction() == CharacterNPC::Gait::RUN ? member.move(place) : member.walk(place);
}

}  // namespace

Party::Party(engine::Node& road, engine::Vec2 place, std::span<const int64_t> pets) : road_(road) {
    // The leader must exist before setPets, which places the first pet by him.
    master_ = addFigure({.leader = true, .pos = place, .flip = Facing::RIGHT});
    master_->setName("master");
    master_->setZ(MASTER_DEPTH);
    setPets(pets);
}

Party::Figure Party::addFigure(story::NPCOptions options) {
    options.hitdisable = true;
    const Figure figure = engine::make<CharacterNPC>(std::move(options));
    road_.add(figure);
    return figure;
}

void Party::lineUp() {
    players_ = {master_};
    for (const auto* members : {&pets_, &guests_})
        for (const Figure& member : *members) {
            players_.push_back(member);
            // The size already counts this member, so the first follower gets 8998 and the next
            // 8997: those nearer the leader are drawn in front.
            member->setZ(FOLLOWER_DEPTH - int(players_.size()));
        }
}

CharacterNPC* Party::getTeam(int64_t cid) const {
    const auto member = std::ranges::find(players_, cid, &CharacterNPC::cid);
    return member == players_.end() ? nullptr : member->get();
}

// Figures are reused by slot, and an id without a CharacterRow takes none. Going from {5, 7} to
// {7} turns the first figure into 7 and removes the second. New pets stand 200 apart: at 1900 and
// 1700 for a leader at 2100 facing right.
void Party::setPets(std::span<const int64_t> pets) {
    size_t slot = 0;
    for (const int64_t pet : pets) {
        if (!ixo.data->find<CharacterRow>(pet)) continue;
        if (slot == pets_.size()) {
            const CharacterNPC& ahead = pets_.empty() ? *master_ : *pets_.back();
            pets_.push_back(addFigure(
                {.cid = pet,
                 .pos = {ahead.x() - COMPANION_SPACING * signOf(ahead.direction()), ahead.y()},
                 .flip = ahead.direction()}));
        } else if (pets_[slot]->cid() != pet) {
            pets_[slot]->changeCharacter(pet);
        }
        ++slot;
    }
    for (; pets_.size() > slot; pets_.pop_back()) pets_.back()->remove();
    lineUp();
}

void Party::joinTeam(int64_t cid, double x) {
    if (getTeam(cid)) return engine::logInfo("town", formatText("joinTeam {1} is exist", cid));
    guests_.push_back(
        addFigure({.cid = cid, .pos = {x, players_.back()->y()}, .flip = Facing::RIGHT}));
    lineUp();
}

// Guests are searched before pets, and only the first match goes. The leader is in neither list,
// so he can't be kicked.
void Party::kickTeam(int64_t cid) {
    for (auto* members : {&guests_, &pets_}) {
        const auto member = std::ranges::find(*members, cid, &CharacterNPC::cid);
        if (member == members->end()) continue;
        (*member)->remove();
        members->erase(member);
        return lineUp();
    }
}

void Party::update(double seconds) {
    for (size_t i = 1; i < players_.size(); ++i) follow(*players_[i], *players_[i - 1], *master_);
    // By index: a story may change the line when somebody arrives.
    for (size_t i = 0; i < players_.size(); ++i) players_[i]->update(seconds);
}

}  // namespace game::town
