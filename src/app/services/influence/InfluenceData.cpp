/*
 * Keeps the player's view of the faction war in step with the server. getInfo fetches the whole
 * state and parseInfo rebuilds it from scratch; during the fighting it is followed by
 * updateMineData, whose reply update merges part by part, posting events as it goes. The player's
 * actions are first checked here, then sent, and the state is patched from the reply before the
 * caller is called back. When the player leaves, forget drops what belonged to him.
 */
#include "app/services/influence/InfluenceData.h"

#include "app/Service.h"
#include "app/config/FunctionIds.h"
#include "app/config/goods/ItemIds.h"
#include "app/events/ClockEvents.h"
#include "app/events/InfluenceEvents.h"
#include "app/events/LoginEvents.h"
#include "app/manager/GameManager.h"
#include "app/manager/ModuleUtils.h"
#include "app/manager/requests/Request.h"
#include "app/model/GameSettings.h"
#include "app/model/RoleData.h"
#include "app/model/UserInfoCache.h"
#include "app/model/influence/InfluenceParsing.h"
#include "app/model/parse/Take.h"
#include "app/module/influence/Options.h"
#include "app/services/PointUtils.h"
#include "app/services/goods/Purse.h"
#include "proto/login.pb.h"

namespace game {

namespace {

// Only its presence in the role's settings counts. setAnimFLag writes it once the start has been
// seen, and signUp removes it, so that a new war counts as unseen.
constexpr std::string_view ANIM_KEY = "inf_playAnim";

const Service influenceData{&Registry::influence};

}  // namespace

InfluenceData::InfluenceData() : listeners_(*ixo.evt) {
    listeners_.add(PLAYER_LEFT, [this] { forget(); });
    listeners_.add(LOGIN_DATA, [this](const LoginData& login) {
        const pb::LoginStates& states = login.resp.other_data();
        // A login without this part leaves the id as it was.
        if (states.has_if_state()) setInfluenceID(states.if_state().influence_world_id());
    });
    const auto ask = [this] {
        if (status != WarStatus::CLOSED) getInfo({}, true);
    };
    listeners_.add(LOGIN_SUCCESS, ask);    // a reply may have gone with the line
    listeners_.add(UPDATE_GAME_DAY, ask);  // there are new attacks, and a new rule
}

void InfluenceData::forget() {
    // Resets the inherited state in one go. The members that this class adds aren't part of it and
    // have to be cleared one by one.
    InfluenceState::operator=({});
    worldId_.clear();
    battleLog.clear();
    resultsShown = false;
}

// ---- The state

void InfluenceData::getInfo(Done done, bool silent) {
    // With the module closed no request goes out, and `done` isn't called either.
    if (!ixo.module->enableOpenModule(MODULE_ID::role_inf)) return;
    const auto got = [this, done](const pb::IFGetResp& resp) {
        // Comes first, because the fighting test and the world id below read the fresh state. The
        // test is made before `done` runs, so the callback can't sway whether the heartbeat
        // follows.
        parseInfo(resp);
        const bool fighting = inCompetition();
        setInfluenceID(role_data.id ? influenceWorldId(*role_data.id, role_data.index) : "");
        if (done) done();
        if (fighting) updateMineData(MINES);
    };
    if (silent)
        nets.ask("influence.get", pb::IFGetReq(), got, QUIETLY);
    else
        nets.ask("influence.get", pb::IFGetReq(), got);
}

void InfluenceData::parseInfo(const pb::IFGetResp& resp) {
    // Starting from a default state makes whatever the reply lacks fall back to its default
    // instead of keeping an old value. Only snaps_n is carried over, so players known by name stay
    // known across refreshes.
    InfluenceState fresh;
    fresh.snaps_n = std::move(snaps_n);
    InfluenceState::operator=(std::move(fresh));
    // A status above RESULTS counts as RESULTS and a negative one as 0, so the cast can't leave
    // that range.
    status = WarStatus(std::clamp<int64_t>(resp.status(), 0, int(WarStatus::RESULTS)));
    take(signup, resp.signup());
    take(openTime, resp.end_time());
    // Who hasn't signed up, or asks before the war runs, keeps defaults for everything below.
    // Status and sign-up therefore have to be taken before this line.
    if (!isSignUp() || status < WarStatus::RUNNING) return;

    role_data = parseWarRole(resp.role_data());
    // Stages that the tables don't know are dropped, so the ids kept here have a row.
    for (const pb::IFGetResp::Stage& stage : resp.mine_data())
        if (ixo.data->find<Stage_InfluenceRow>(stage.id()))
            role_data.mine_data.push_back(stage.id());
    std::ranges::sort(role_data.mine_data);
    if_data = parseWarFaction(resp.if_data());
    field_mine_list = parseWarMines(resp.field_mine());
    world_mine_list = parseWarMines(resp.world_mine());
    if (resp.has_world_data())
        take(today_buff,
             resp.world_data().today_buff().empty() ? 1 : resp.world_data().today_buff(0));
    // Files the same snap by position and by username; a later one with the same key replaces the
    // earlier.
    for (const WarSnap& snap : parseEach(resp.snaps(), parseWarSnap))
        snaps[snap.pos] = snaps_n[snap.username] = snap;
    updateMyMineData();
}

void InfluenceData::updateMineData(News news, Done done) {
    pb::IFSimpleInfoReq req;
    req.set_type(news);
    const auto got = [this, done](const pb::IFSimpleInfoResp& resp) {
        update(resp);
        if (done) done();
    };
    nets.ask("influence.heartBeat", req, got, QUIETLY);
}

void InfluenceData::update(const pb::IFSimpleInfoResp& resp) {
    // An empty list means that nothing was sent, not that the mines are gone, so the old list
    // stays and no event is posted. The player's own mines are worked out again before listeners
    // hear of the change.
    const auto takeMines = [this](std::vector<WarMine>& mines, const Messages<pb::IFMine>& sent) {
        if (sent.empty()) return;
        mines = parseWarMines(sent);
        updateMyMineData();
        ixo.evt->post(INFLUENCE_FIELD);
    };
    // setLog has the say on whether the event goes out; when it returns false the log part passes
    // silently.
    if (!resp.log().empty() && setLog(parseEach(resp.log(), parseWarEvent)))
        ixo.evt->post(INFLUENCE_LOG);
    takeMines(field_mine_list, resp.field_mine());
    if (resp.has_data()) {
        if_data = parseWarFaction(resp.data());
        ixo.evt->post(INFLUENCE_LEVE_UP);
    }
    if (resp.has_total_mine_num()) {
        take(role_data.total_mine_num, resp.total_mine_num());
        ixo.evt->post(INFLUENCE_ROLE_TOTAL_MINE);
    }
    // Boxes hang on the faction and are ignored while there is none. As the faction part is
    // handled above, a reply that brings both puts the boxes on the new faction.
    if (!resp.item_list().empty() && if_data) {
        if_data->item_list = parseWarBoxes(resp.item_list());
        ixo.evt->post(INFLUENCE_NEWBOX);
        ixo.point->updatePvpFlag();
    }
    takeMines(world_mine_list, resp.world_mine());
    if (!resp.if_snaps().empty()) {
        // Looks for the standing with rank 1 wherever it is in the list: with ranks 2, 1, 3 the
        // second entry gives the leader. If nobody has rank 1 the leader is set to 0.
        const auto first =
            std::ranges::find(resp.if_snaps(), 1, &pb::IFSimpleInfoResp::Standing::rank);
        take(leadingFaction, first == resp.if_snaps().end() ? 0 : first->index());
    }
}

// ---- What the player does

void InfluenceData::signUp(Done done) {
    if (isSignUp()) return ixo.game->showTip(ixo.text("influence.already_signed_up"));
    if (status != WarStatus::SIGN_UP)
        return ixo.game->showTip(ixo.text("influence.sign_up_closed"));
    sendRequest("influence.signup", {}, {}, [this, done](const pb::IFSigeUpResp&) {
        // The state changes only on the server's reply, and before the event, so listeners already
        // see the player as signed up.
        signup = WarSignUp::SIGNED_UP;
        ixo.sets->removeByRole(ANIM_KEY);
        ixo.evt->post(INFLUENCE_SIGNUP);
        ixo.point->updatePvpFlag();
        ixo.game->showTip(ixo.text("influence.welcome_to_war"));
        done();
    });
}

void InfluenceData::buyRobTimes(int diamonds, Done done) {
    if (!checkEnoughAttack())
        return ixo.game->showTip(ixo.text("common.lacks_diamonds_arena_heroes"));
    pb::IFPvpBuyReq req;
    req.set_diamond(diamonds);
    sendRequest("influence.buy.times", req, {.rewards = true},
                [this, done](const pb::IFPvpBuyResp& resp) {
                    TAKE_SENT(role_data, resp, rob_buy_cnt);
                    done();
                });
}

void InfluenceData::contribute(int kind, Done done) {
    if (leftDonateTimes() < costDonateNum(kind))
        return ixo.game->showTip(ixo.text("influence.too_few_donation_points"));
    if (!enbleDonate(kind)) return ixo.game->showTip(ixo.text("influence.too_little_ore"));
    pb::IFContributeReq req;
    req.set_id(kind);
    sendRequest("influence.donate", req, {}, [this, done](const pb::IFContributeResp& resp) {
        if (resp.has_data()) if_data = parseWarFaction(resp.data());
        if (resp.has_role_data()) {
            // The role is replaced as a whole, but the cleared stages are filled separately in
            // parseInfo. They are set aside and put back, or a donation would lose them.
            std::vector<int64_t> cleared = std::move(role_data.mine_data);
            role_data = parseWarRole(resp.role_data());
            role_data.mine_data = std::move(cleared);
        }
        done();
    });
}

void InfluenceData::openBox(int64_t box, Done done) {
    constexpr int64_t NOT_OPENED = 1;
    const std::optional<int> cost = openBoxCost();
    if (!cost) return ixo.game->showTip(ixo.text("influence.no_openings_left"));
    if (!checkPrice({ITEM_DIAMOND_ID, *cost}, "influence.lacks_diamonds_for_box")) return;
    pb::IFOpenBoxReq req;
    req.set_id(box);
    // Sends the price worked out above, the same one that the player's diamonds were checked
    // against.
    req.set_cost_diamond(*cost);
    const auto opened = [this, done](const pb::IFOpenBoxResp& resp) {
        if (resp.err_code() == NOT_OPENED) {
            ixo.game->showTip(ixo.text("influence.box_is_stuck"));
        } else {
            // Counted here and before the event, so its listeners read the new number. The branch
            // above counts nothing, but it still reaches `done`.
            ++role_data.box_cnt;
            if (if_data) if_data->item_list = parseWarBoxes(resp.item_list());
            ixo.evt->post(INFLUENCE_FREETIMES);
            ixo.point->updatePvpFlag();
        }
        done();
    };
    sendRequest("influence.openBox", req, {.rewards = true}, opened);
}

// ---- What he looks at

void InfluenceData::getEnemyInfo(const std::vector<std::string>& usernames,
                                 std::function<void(const std::vector<WarTarget>&)> done) {
    pb::IFGetTargetDetailReq req;
    for (const std::string& username : usernames) req.add_username_list(username);
    nets.ask("influence.target.base", req, [done](const pb::IFGetTargetDetailResp& resp) {
        done(parseEach(resp.data(), parseWarTarget));
    });
}

void InfluenceData::getRankList(Ranking ranking, std::function<void(std::vector<WarRank>)> done) {
    pb::IFRankListReq req;
    req.set_type(ranking);
    nets.ask("influence.rank", req, [ranking, done](const pb::IFRankListResp& resp) {
        // The reply has a field of its own for each ranking: players in rank_list_ex, factions in
        // rank_list.
        const auto& sent = ranking == PLAYERS ? resp.rank_list_ex() : resp.rank_list();
        done(parseEach(sent.list(), parseWarRank));
    });
}

void InfluenceData::getBattleLog(Done done) {
    nets.ask("influence.battle.log", pb::IFRcdListReq(),
             [this, done](const pb::IFRcdListResp& resp) {
                 // A reply without a list leaves the former log in place, and the caller is called
                 // back all the same.
                 if (resp.has_rcd_list())
                     battleLog = parseEach(resp.rcd_list().list(), parseWarFight);
                 done();
             });
}

void InfluenceData::getBattleRecord(int64_t guid,
                                    std::function<void(const pb::BattleRecord&)> done) {
    // The same message as in getBattleLog; with a guid set, the answer is read from the single
    // record instead of the list.
    pb::IFRcdListReq req;
    req.set_rcd_guid(guid);
    sendRequest("influence.battle.log", req, {},
                [done](const pb::IFRcdListResp& resp) { done(resp.rcd()); });
}

bool InfluenceData::getAnimFLag() { return ixo.sets->getRole(ANIM_KEY).has_value(); }

void InfluenceData::setAnimFLag() {
    // Spares writing the settings again once the flag is there.
    if (getAnimFLag()) return;
    ixo.sets->addToRole(ANIM_KEY, "1");
    ixo.sets->save();
}

bool InfluenceData::checkOpenUI() { return ixo.game->checkUIExist(influence::INF_MAP); }

}  // namespace game
