/*
 * Builds tasks as the server would send them and puts them into the player's list without a
 * request. A test describes its targets, ownTask() turns them into a message, reward() may add to
 * it, and haveOnly() parses it into the list. The names of the members are shared by tests and
 * shots through the base class.
 */
#pragma once

#include <string>
#include <vector>

#include "app/LocalGame.h"
#include "app/Registry.h"
#include "app/config/story/GuideIds.h"
#include "app/config/town/Task.h"
#include "app/model/UserInfoCache.h"
#include "app/model/town/TaskListData.h"
#include "app/model/town/TaskParsing.h"
#include "proto/task.pb.h"
#include "server/game/Deeds.h"
#include "server/game/GameServer.h"
#include "server/game/Role.h"

/// The verbs of the task list, for a fixture derived from Play or Shot.
template <class Base>
class Errands : public Base {
protected:
    static constexpr int64_t FIRST_TASK = game::FIRST_MAIN_TASK, WALK = 552000001,
                             SMALL_TALK = 552000007, KETTLE = 553000001, OWN_GUID = 9001;

    /// What it is called.
    static std::string firstTask() {
        return ixo.string(ixo.data->get<game::TaskRow>(FIRST_TASK).NAME_ID);
    }
    static const game::TaskRecord* task(int64_t key) { return ixo.user->tasks.tasks.get(key); }

    // Five are needed and none reached unless a test says otherwise, so a kind alone makes an
    // unfinished target.
    struct Target {
        std::string type;
        int64_t id = 0, needs = 5, has = 0;
        std::string words = {};
        std::vector<int64_t> stages;
    };
    /// A task that the server describes itself.
    static pb::Task ownTask(const std::vector<Target>& targets) {
        pb::Task task;
        task.set_ins_id(OWN_GUID);
        // The task's own id differs from its instance's, so code that mixes up the two finds
        // nothing.
        task.set_id(OWN_GUID + 1);
        task.set_type(int(game::TaskType::SPECIAL));
        task.set_force_detail(1);
        pb::TaskDetail& detail = *task.mutable_detail();
        detail.set_title("Odds and Ends");
        detail.set_desc("A little of [c=#FFD45E]everything[c=#], before supper.");
        for (const Target& target : targets) {
            pb::TaskTarget& wanted = *detail.add_targets();
            // The target has already been added when the size is read, so the numbers start at 1.
            wanted.set_idx(detail.targets_size());
            wanted.set_ttype(target.type);
            wanted.set_tid(target.id);
            wanted.set_tnum(target.needs);
            wanted.set_tdesc(target.words);
            // This binds to the copy, so its count can change without touching the target. With 5
            // needed and 2 reached, the detail says 5, the progress says 2, and it isn't fit.
            pb::TaskTarget& reached = *task.add_targeting() = wanted;
            reached.set_tnum(target.has);
            reached.set_is_fit(target.has >= target.needs);
            // The notes carry the target's number, which ties this list of stages to it.
            pb::TaskDetail::Notes& notes = *detail.add_tnotes();
            notes.set_idx(wanted.idx());
            notes.add_desc()->set_key("stage");
            notes.mutable_desc(0)->mutable_val()->Add(target.stages.begin(), target.stages.end());
        }
        return task;
    }
    static void reward(pb::Task& task, int64_t id, int64_t count) {
        // Adds one more item with each call and leaves earlier ones in place.
        auto& item = *task.mutable_detail()->mutable_reward()->add_reward()->mutable_item();
        item.mutable_item()->set_id(id);
        item.mutable_item()->set_num(count);
    }
    static void haveOnly(const pb::Task& task) {
        // Replaces the whole list, so the task is the first and only one that a screen shows.
        ixo.user->tasks.assign({game::parseTask(task)}, {});
    }
};
