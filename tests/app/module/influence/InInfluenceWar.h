#pragma once

#include "app/module/influence/InfluenceHelpers.h"
#include "app/module/influence/Options.h"
#include "server/game/influence/InfluenceWar.h"
#include "tests/app/module/arena/pvp/InArena.h"

namespace game::influence {

/// What the tests and shots of the influence war share. They begin on its second day.
template <class Base>
class InInfluenceWar : public pvp::InArena<Base> {
protected:
    using Member = server::InfluenceWar::Member;

    /// As a member, who has seen the war begin.
    void join(int level = 70) {
        this->arrive(level, 0, [](server::Role& ann) { server::enlist(ann); });
        InfluenceData::setAnimFLag();
        refresh();
    }
    /// The client learns what the test has changed on the server.
    void refresh() {
        war().getInfo({}, false);
        this->settle();
    }

    server::InfluenceWar served() const { return *server::InfluenceWar::of(this->server); }
    Member& me() const { return *served().find(this->role().username()); }
    /// The first member of the faction that comes so many after the player's.
    Member& rival(int further = 1) const {
        return *served().kept.mutable_members((me().faction() - 1 + further) % 3 * 5);
    }
    /// So that no fight with him depends on luck.
    void weaken(const Member& member) {
        server::Role& other = this->server.role(member.username());
        server::setLevel(other, 1);
        server::lineUp(other, {});
    }
    pb::IFMine& fieldMine(int pos) const { return *served().kept.mutable_field_mines(pos - 1); }
    pb::IFMine& worldMine(int slot) const { return *served().kept.mutable_world_mines(slot - 1); }
    static void hand(pb::IFMine& mine, const Member* to) {
        mine.clear_username();
        mine.clear_index();
        if (!to) return;
        mine.set_username(to->username());
        mine.set_index(to->faction());
    }
    void freeAllMines() {
        for (int n = 1; n <= 3; ++n) {
            hand(fieldMine(n), nullptr);
            hand(worldMine(n), nullptr);
        }
    }
    void clearStages(int count) {
        me().clear_stages();
        for (int n = 1; n <= count; ++n) me().add_stages(870'010'000 + n);
    }

    static std::string baseOf(const Member& member) {
        return "place_" + std::to_string(member.pos());
    }
    /// Through the map.
    void visit(const Member& member) {
        Base::tap(Base::node(baseOf(member)).get("btn_base"));
        ASSERT_TRUE(this->until([] { return Base::shows(INF_ROLE_DETAIL); }));
    }
    /// From the formation screen to the victory's last word.
    void winFight() {
        Base::tap("btn_start_battle");
        const auto over = [] { return Base::shows("InfResult.btn_to_step_2"); };
        ASSERT_TRUE(this->until([&] { return Base::shows("Button_skip") || over(); }, 7200));
        if (!over()) Base::tap("Button_skip");
        ASSERT_TRUE(this->until(over));
    }
    void comeBackTo(ScreenName screen) {
        Base::tap("InfResult.btn_to_step_2");
        ASSERT_TRUE(this->until([screen] { return Base::shows(std::string(screen)); }));
        this->wait(1s);
    }
};

}  // namespace game::influence
