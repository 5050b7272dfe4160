/*
 * Lists the difficulties of one cat and starts either a fight or a sweep on one of them. A sweep
 * goes from wipe(), which picks the message types for the cat, through sweep(), which sends the
 * request, to swept(), which updates the shared record and opens the result.
 */
#include "app/module/challenge/eden/EdenProxy.h"

#include "app/Registry.h"
#include "app/config/challenge/EdenRules.h"
#include "app/events/ChallengeEvents.h"
#include "app/events/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/requests/Request.h"
#include "app/model/challenge/EdenListData.h"
#include "proto/cats.pb.h"

namespace game::eden {

namespace {

void swept(DifficultyOptions kind, int64_t gate, const ResourceSummary& gains) {
    // Dereferenced unchecked, so the kind must have a gate record. FRAGMENT has none, and wipe()
    // returns before sending anything for it.
    EdenGate& record = *getEdenGate(kind.type);
    // Counted here by hand, and before the event, so that listeners read the new number. A gate
    // with debug_flag set uses up no challenge.
    if (!record.debug_flag) ++record.challenge_times;
    ixo.evt->post(EDEN_SYNCED);
    ixo.game->loadUI(
        EDEN_RESULT,
        {.type = kind.edenType, .damage = double(fullCatDamage(*ixo.data, gate)), .data = gains});
}

template <class Request, class Response>
void sweep(const char* keyword, DifficultyOptions kind, const EdenData& gate) {
    Request req;
    req.set_type(gate.diff);
    sendRequest(keyword, req, {},
                [kind, id = gate.edenid](const Response& resp, const ResourceSummary& gains) {
                    // A reply without rsync counts no challenge and opens no result.
                    if (resp.has_rsync()) swept(kind, id, gains);
                });
}

}  // namespace

std::vector<EdenData> EdenProxy::getConfs() const {
    std::vector<EdenData> gates;
    for (const EdenRow* row : gatesOf(*ixo.data, kind_.type))
        gates.push_back(getEdenData(row->Eden_ID));
    return gates;
}

void EdenProxy::fight(const EdenData& gate) const {
    setEdenTeam(kind_.edenType, gate.stage, {.id = gate.edenid, .diff = gate.diff}, gate.tips);
}

void EdenProxy::wipe(const EdenData& gate) const {
    using namespace pb;
    switch (kind_.type) {
        case CatType::COIN:
            return sweep<EdenCatSweepReq, EdenCatSweepResp>("cat.coin.sweep", kind_, gate);
        case CatType::EXP:
            return sweep<EdenExpCatSweepReq, EdenExpCatSweepResp>("cat.exp.sweep", kind_, gate);
        case CatType::RUN:
            return sweep<EdenRunCatSweepReq, EdenRunCatSweepResp>("cat.run.sweep", kind_, gate);
        case CatType::DIAMOND:
            return sweep<EdenDiaCatSweepReq, EdenDiaCatSweepResp>("cat.diamond.sweep", kind_, gate);
        case CatType::FRAGMENT:
            return;
    }
}

}  // namespace game::eden
