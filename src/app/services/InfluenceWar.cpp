/*
 * Keeps the state of the influence war as the server reports it, and registers itself as the
 * influence service. `getInfo` fills in the status, the sign-up and the time, from which
 * `inCompetition` answers. The remaining queries give fixed answers.
 */
#include "app/Service.h"
#include "app/config/FunctionIds.h"
#include "app/manager/center/CenterNotify.h"
#include "app/model/InfluenceData.h"
#include "app/model/parse/Take.h"
#include "net/Nets.h"
#include "proto/influence.pb.h"

namespace game {

namespace {

/// Asks the server how the war stands. It keeps no factions, mines or boxes yet.
class InfluenceWar : public InfluenceData {
public:
    bool inCompetition() const override { return isSignUp() && status == WarStatus::RUNNING; }
    bool checkOpenUI() const override { return false; }
    bool freeOpenBox() const override { return false; }

    void getInfo(std::function<void()> done, bool silent) override {
        // With the module closed nothing is asked and `done` is never called, so callers cannot
        // count on it.
        if (!ixo.center->enableOpenModule(MODULE_ID::role_inf)) return;
        const auto got = [this, done](const pb::IFGetResp& resp) {
            // Clamped before the cast, so that the enum stays in its range: -3 becomes 0, and
            // anything above RESULTS becomes RESULTS.
            status = WarStatus(std::clamp<int64_t>(resp.status(), 0, int(WarStatus::RESULTS)));
            take(signup, resp.signup());
            take(openTime, resp.end_time());
            if (done) done();
        };
        if (silent)
            nets.ask("influence.get", pb::IFGetReq(), got, QUIETLY);
        else
            nets.ask("influence.get", pb::IFGetReq(), got);
    }

    void updateMineData(News news, std::function<void()> done) override {
        pb::IFSimpleInfoReq req;
        req.set_type(news);
        // Only the arrival of the answer matters; its content is not read.
        const auto got = [done](const pb::IFSimpleInfoResp&) {
            if (done) done();
        };
        nets.ask("influence.heartBeat", req, got, QUIETLY);
    }
    void updateMyMineData() override {}
    int64_t getMyMineProduction() const override { return 0; }
};

const Service influenceService{&Registry::influence, Service::of<InfluenceWar>};

}  // namespace

}  // namespace game
