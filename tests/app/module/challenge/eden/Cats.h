#pragma once

#include "app/model/challenge/EdenListData.h"
#include "app/module/challenge/Challenges.h"
#include "app/module/challenge/eden/Options.h"
#include "proto/cats.pb.h"
#include "server/game/activity/ActivityList.h"

namespace game::eden {

/// What tests and shots of the gates and the lab share.
template <class Base>
class AmongCats : public challenge::InHub<Base> {
protected:
    void openGate(int index = 0) {
        this->open(EDEN_GATE, {index});
        this->settle();
    }
    void tapCard(int card) {
        this->tap("card_" + std::to_string(card) + ".startButton");
        this->settle();
    }
    /// On the server, the first difficulties of all cats.
    void beat(int difficulties) {
        pb::Eden& eden = *this->role().data().mutable_eden();
        for (pb::EdenCat* cat : {eden.mutable_edencat(), eden.mutable_eden_exp_cat(),
                                 eden.mutable_eden_run_cat(), eden.mutable_eden_dia_cat()})
            for (int type = 1; type <= difficulties; ++type)
                cat->add_difficultyinfos()->set_type(type);
    }
    /// A day on which the coin cat pays double.
    void enterOnDoubleDay() {
        this->enterAt(19);
        for (int day = 0; day < 60 && !server::isDoubleReward(this->server, 1); ++day)
            this->server.clock.skip(server::DAY);
        this->enterAgain();
    }
    static const Stage_CatlabRow& labStage(int cell) {
        return ixo.data->get<Stage_CatlabRow>(
            ixo.user->eden.cat_fragment.stage_list.at(size_t(cell - 1)).stage_id);
    }
    /// Until the result may be left.
    void awaitResult() {
        ASSERT_TRUE(this->until([] { return Base::shows("hitButton"); }));
    }
};

}  // namespace game::eden
