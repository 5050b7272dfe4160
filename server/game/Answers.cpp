#include "server/game/Answers.h"

#include <unordered_map>

namespace server {

namespace {

std::unordered_map<std::string_view, Answers::Answer>& all() {
    static std::unordered_map<std::string_view, Answers::Answer> answers;
    return answers;
}

}  // namespace

Answers::Answers(std::initializer_list<Entry> entries) {
    for (const Entry& entry : entries) all()[entry.keyword] = entry.answer;
}

const Answers::Answer* Answers::find(std::string_view keyword) {
    const auto found = all().find(keyword);
    return found == all().end() ? nullptr : &found->second;
}

}  // namespace server
