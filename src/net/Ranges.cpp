#include "net/Ranges.h"

#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <vector>

#include "app/config/TimeSpans.h"
#include "app/config/goods/equip/EquipRules.h"
#include "app/config/heroes/growth/ExpRules.h"
#include "app/config/heroes/growth/QualityRules.h"
#include "app/config/heroes/growth/StarRules.h"
#include "app/config/store/VipRules.h"
#include "engine/base/Log.h"
#include "engine/base/Utf8.h"

namespace game {

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;
using google::protobuf::Reflection;

struct Range {
    int64_t least, most;    ///< of a text: its bytes
    int entries = 100'000;  ///< of a list, at most: more would fill the memory
};

constexpr int64_t VERY_MUCH = 1'000'000'000'000;
constexpr Range LEVEL{-1, 1'000}, COUNT{0, 100'000'000}, AMOUNT{0, VERY_MUCH};
constexpr Range TIME{0, 253'402'300'800};  // to the year 9999
constexpr Range HERO_EXP{-1, VERY_MUCH};   // below 0 for somebody who takes no more
constexpr Range HERO_LEVEL{1, CHARACTER_MAX_LEVEL}, HERO_STARS{0, MAX_STAR}, VIP{0, VIP_MAX};
constexpr Range PURCHASES{0, 10'000};  // in a day
constexpr Range NAME{0, 100};

/// By the last words of a field's name; of several that fit the longest counts.
constexpr std::pair<std::string_view, Range> RANGES[] = {
    // What the rows of a table or a loop depend on ends where its curve ends.
    {"level", LEVEL},
    {"lv", LEVEL},
    {"Leader.level", HERO_LEVEL},
    {"Pet.level", HERO_LEVEL},
    {"ZhenxingPet.level", HERO_LEVEL},
    {"today_type", LEVEL},  // of the tower
    {"reincarnat_lev", {0, CHARACTER_MAX_LEVEL, 9}},
    {"Feeding.level", {0, FEEDING_MAX_LEVEL}},
    {"bless_level", {0, DESTINY_MAX_BLESS}},
    {"evolve", {0, MAX_EVOLVE}},
    {"vip", VIP},
    {"vip_level", VIP},
    {"vip_lv", VIP},
    {"VIPLevelUpNotify.levels", VIP},
    {"ActivityCell.vip_lv", {-1, VIP_MAX}},  // below 0 for anybody
    {"star", COUNT},
    {"Leader.star", HERO_STARS},
    {"Pet.star", HERO_STARS},
    {"ZhenxingPet.star", HERO_STARS},
    {"Equip.Data.star", {0, EQUIP_MAX_STAR}},
    {"Equip.Data.level", {0, LEVEL.most}},

    // How many.
    {"cnt", COUNT},
    {"count", COUNT},
    {"num", COUNT},
    {"IFFightRecord.l_num", {-COUNT.most, COUNT.most}},  // what was robbed, or lost
    {"IFFightRecord.r_num", {-COUNT.most, COUNT.most}},
    {"rank", COUNT},
    {"times", COUNT},
    {"times_max", COUNT},
    {"perday_max_chat_times", {-1, COUNT.most}},  // below 0 for who may not talk to the world
    {"buy_times", PURCHASES},
    {"orun_max_times", PURCHASES},
    {"php_max_times", PURCHASES},
    {"total", COUNT},
    {"total_mine", COUNT},
    {"total_page", {0, 10'000}},

    // How much.
    {"Item.num", AMOUNT},
    {"total_contribute", AMOUNT},
    {"total_contribution", AMOUNT},
    {"cost", AMOUNT},
    {"cur_value", {-1, VERY_MUCH}},  // below 0 for the experience of somebody who takes no more
    {"damage", AMOUNT},
    {"diamond", AMOUNT},
    {"exp", AMOUNT},
    {"Leader.exp", HERO_EXP},
    {"LeaderLevelUpNotify.exp", HERO_EXP},
    {"Pet.exp", HERO_EXP},
    {"hp", AMOUNT},
    {"curhp", AMOUNT},
    {"maxhp", AMOUNT},
    {"cost_hp", {-1, VERY_MUCH}},
    {"limit", AMOUNT},
    {"power", AMOUNT},
    {"price", AMOUNT},
    {"Wealth.z", AMOUNT},

    {"time", TIME},
    {"stamp", TIME},
    {"timezone_diff", {-DAY, DAY}},
    {"heart_interval", {0, DAY}},

    {"name", NAME},
    {"nickname", NAME},
    {"username", NAME},
    {"groupname", NAME},
};

/// Numbers without a row, ids above all: their sums and products still fit into 64 bits.
constexpr Range ANY_NUMBER{-(1LL << 53), 1LL << 53};
constexpr Range ANY_TEXT{0, 10'000};

bool endsWithWords(std::string_view name, std::string_view words) {
    if (!name.ends_with(words)) return false;
    name.remove_suffix(words.size());
    return name.empty() || name.back() == '_' || name.back() == '.';
}

Range findRange(const FieldDescriptor& field) {
    const bool isText = field.cpp_type() == FieldDescriptor::CPPTYPE_STRING;
    std::pair<std::string_view, Range> best{"", isText ? ANY_TEXT : ANY_NUMBER};
    for (const auto& row : RANGES)
        if (row.first.size() > best.first.size() && endsWithWords(field.full_name(), row.first))
            best = row;
    return best.second;
}

const Range& rangeOf(const FieldDescriptor* field) {
    static std::unordered_map<const FieldDescriptor*, Range> known;
    const auto found = known.find(field);
    return found != known.end() ? found->second : known[field] = findRange(*field);
}

bool fit(int64_t& number, const Range& range) {
    const int64_t sent = std::exchange(number, std::clamp(number, range.least, range.most));
    return number == sent;
}

bool fit(double& number, const Range& range) {
    const double sent = number;
    number = std::isnan(sent) ? 0 : std::clamp(sent, double(range.least), double(range.most));
    return number == sent;
}

bool fit(std::string& text, const Range& range) {
    if (text.size() <= size_t(range.most)) return true;
    text = engine::utf8Start(text, size_t(range.most));
    return false;
}

/// Fights are checked as a whole, by combat::checkRecord.
bool isOfFight(const FieldDescriptor* field) {
    return field->message_type()->file()->name() == "proto/battle.proto";
}

/// Goes through a message and all that it holds.
class Cutter {
public:
    void check(Message& message) {
        std::vector<const FieldDescriptor*> fields;
        message.GetReflection()->ListFields(message, &fields);
        for (const FieldDescriptor* field : fields) {
            if (field->message_type() && isOfFight(field)) continue;
            field->is_repeated() ? checkList(message, field) : checkOne(message, field);
        }
    }

    const FieldDescriptor* cut = nullptr;  ///< the last that had to be

private:
    void checkOne(Message& message, const FieldDescriptor* field) {
        const Reflection& access = *message.GetReflection();
        const auto put = [&](auto value, auto set) {
            if (fit(value, rangeOf(field))) return;
            (access.*set)(&message, field, std::move(value));
            cut = field;
        };
        switch (field->cpp_type()) {
            case FieldDescriptor::CPPTYPE_MESSAGE:
                return check(*access.MutableMessage(&message, field));
            case FieldDescriptor::CPPTYPE_INT64:
                return put(access.GetInt64(message, field), &Reflection::SetInt64);
            case FieldDescriptor::CPPTYPE_DOUBLE:
                return put(access.GetDouble(message, field), &Reflection::SetDouble);
            case FieldDescriptor::CPPTYPE_STRING:
                return put(access.GetString(message, field), &Reflection::SetString);
            default:
                return;
        }
    }

    void checkList(Message& message, const FieldDescriptor* field) {
        const Reflection& access = *message.GetReflection();
        const Range& range = rangeOf(field);
        int size = access.FieldSize(message, field);
        for (; size > range.entries; --size) {
            access.RemoveLast(&message, field);
            cut = field;
        }
        const auto each = [&](auto get, auto set) {
            for (int i = 0; i < size; ++i) {
                auto value = (access.*get)(message, field, i);
                if (fit(value, range)) continue;
                (access.*set)(&message, field, i, std::move(value));
                cut = field;
            }
        };
        switch (field->cpp_type()) {
            case FieldDescriptor::CPPTYPE_MESSAGE:
                for (int i = 0; i < size; ++i)
                    check(*access.MutableRepeatedMessage(&message, field, i));
                return;
            case FieldDescriptor::CPPTYPE_INT64:
                return each(&Reflection::GetRepeatedInt64, &Reflection::SetRepeatedInt64);
            case FieldDescriptor::CPPTYPE_DOUBLE:
                return each(&Reflection::GetRepeatedDouble, &Reflection::SetRepeatedDouble);
            case FieldDescriptor::CPPTYPE_STRING:
                return each(&Reflection::GetRepeatedString, &Reflection::SetRepeatedString);
            default:
                return;
        }
    }
};

}  // namespace

void cutToRange(Message& message) {
    Cutter cutter;
    cutter.check(message);
    if (cutter.cut) engine::logWarning("nets", cutter.cut->full_name() + " was out of range");
}

}  // namespace game
