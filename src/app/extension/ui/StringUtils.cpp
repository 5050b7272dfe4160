/*
 * Translates the short colour and job marks of texts into the heads that `ex::RichText` reads, or
 * strips the colour marks. `add` fills in the numbered values first and then passes the result to
 * `replaceColor`, so marks inside a value are translated too. `replaceColor` works from the front,
 * takes whichever mark comes first and cuts off what it has dealt with.
 */
#include "app/extension/ui/StringUtils.h"

#include <algorithm>
#include <cctype>
#include <optional>

#include "app/config/Folders.h"
#include "app/extension/ui/RichText.h"

namespace game::str {

namespace {

constexpr std::string_view COLOR_END = "{{ffffff}}", JOB = "{job=";

/// Where a mark stands in a text.
struct Mark {
    size_t begin, end;
    std::string_view inside;
};

/// "{{", at least six hexadecimal digits, "}}".
std::optional<Mark> findColor(std::string_view text) {
    // After a failed match the search goes on just one character further, so that "{{{ffffff}}" is
    // still found, at its second brace.
    for (size_t begin = text.find("{{"); begin != text.npos; begin = text.find("{{", begin + 1)) {
        const size_t end = text.find("}}", begin);
        if (end == text.npos) break;
        const std::string_view digits = text.substr(begin + 2, end - begin - 2);
        if (digits.size() >= 6 &&
            std::ranges::all_of(digits, [](unsigned char c) { return std::isxdigit(c); }))
            return Mark{begin, end + 2, digits};
    }
    return {};
}

/// "{job=", one digit, "}".
std::optional<Mark> findJob(std::string_view text) {
    for (size_t begin = text.find(JOB); begin != text.npos; begin = text.find(JOB, begin + 1)) {
        const std::string_view rest = text.substr(begin + JOB.size());
        if (rest.size() >= 2 && std::isdigit(uint8_t(rest[0])) && rest[1] == '}')
            return Mark{begin, begin + JOB.size() + 2, rest.substr(0, 1)};
    }
    return {};
}

}  // namespace

std::string add(const Text& text) {
    std::vector<TextValue> values;
    // Counts up from "{1}" until a number is missing from the text. Placeholders without a value
    // get 0, so "{1}/{2}" with the single value 5 is filled with 5 and 0.
    while (text.str.find("{" + std::to_string(values.size() + 1) + "}") != text.str.npos)
        values.push_back(values.size() < text.value.size() ? text.value[values.size()]
                                                           : TextValue(int64_t(0)));
    return replaceColor(values.empty() ? std::string(text.str)
                                       : formatText(text.str, std::span<const TextValue>(values)),
                        text.size, text.color);
}

std::string replaceColor(std::string_view text, double size, engine::Color color) {
    std::string result;
    const auto write = [&](std::string_view words, engine::Color tint) {
        if (!words.empty()) result += ex::RichText::TXT(words, tint, size);
    };
    while (!text.empty()) {
        const auto run = findColor(text), job = findJob(text);
        if (run && (!job || run->begin < job->begin)) {
            write(text.substr(0, run->begin), color);
            // A closing mark that closes nothing is left out.
            const size_t end = std::min(text.find(COLOR_END, run->begin), text.size());
            if (end > run->begin)
                write(text.substr(run->end, end - run->end),
                      *engine::Color::parse(run->inside.substr(0, 6)));
            text.remove_prefix(std::min(end + COLOR_END.size(), text.size()));
        } else if (job) {
            write(text.substr(0, job->begin), color);
            // The path needs no end mark of its own: whatever is written next opens with a head,
            // and the parser stops there.
            result.append("{{IMG}}").append(UI_PATH).append("Common/img/common_img_job_");
            result.append(job->inside).append(".png");
            text.remove_prefix(job->end);
        } else {
            write(text, color);
            break;
        }
    }
    return result;
}

std::string transform(std::string_view text) {
    std::string result;
    // The words between the marks stay, and so do job marks.
    while (const auto mark = findColor(text)) {
        result += text.substr(0, mark->begin);
        text.remove_prefix(mark->end);
    }
    return result.append(text);
}

}  // namespace game::str
