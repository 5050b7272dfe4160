#pragma once

#include <vector>

#include "app/config/town/Task.h"
#include "app/extension/mvc/View.h"

namespace game::character {

/// One thing that the task before a change of job asks for.
struct JobTarget {
    int64_t task = 0;
    int number = 1;  ///< among the targets that the task has, from 1
    TaskTarget target;
    TextId note;  ///< in place of the usual words
};
/// A gap among them counts for nothing.
std::vector<JobTarget> jobTargets(const TaskRow& task);

/// Its row: how far the player has come, and on a tap the way to where it can be met.
class QualityJobCell : public View {
public:
    QualityJobCell() : View("View/Common/Foster/QualityJobCell.csb") {}

    void setData(const JobTarget& row);
};

}  // namespace game::character
