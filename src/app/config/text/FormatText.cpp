/*
 * Fills the places of a text in a single pass from left to right. formatText first settles which
 * notation the whole text uses, then asks numberedPlace or nextPlace at each position whether a
 * place begins there. What is no place is copied one character at a time; a place is skipped by
 * its length and its value goes through write. Output is never scanned again.
 */
#include "app/config/text/FormatText.h"

#include <cinttypes>
#include <cmath>
#include <cstdio>
#include <optional>

namespace game {

namespace {

/// One place of a text: "{12}", "%d", "%02x", "%.1f" …
struct Place {
    size_t length = 0;
    size_t number = 0;  ///< of its value, from 1; 0 takes the next one
    // Numbered places keep this kind, so their numbers print plainly, without width or fixed
    // decimals.
    char kind = 's';
    bool zeros = false;
    int width = 0;
    // Below 0 means none was written; kind 'f' then shows six decimals.
    int precision = -1;
};

/// Reads up to two digits, as many as a place has use for.
int takeNumber(std::string_view text, size_t& at) {
    int number = 0;
    for (const size_t end = at + 2; at < end && at < text.size() && isDigit(text[at]); ++at)
        number = number * 10 + (text[at] - '0');
    return number;
}

std::optional<Place> numberedPlace(std::string_view text) {
    Place place;
    size_t at = 1;
    // Numbers start at 1 without a leading zero, so "{0}" and "{01}" stay words. "{12}" gives
    // number 12 and length 4, while "{123}" fails because no brace follows the second digit.
    if (text.size() < 3 || text[0] != '{' || text[1] == '0') return {};
    place.number = takeNumber(text, at);
    if (place.number == 0 || at == text.size() || text[at] != '}') return {};
    place.length = at + 1;
    return place;
}

std::optional<Place> nextPlace(std::string_view text) {
    if (text[0] != '%') return {};
    Place place;
    size_t at = 1;
    // Only peeks: takeNumber reads the same zero again as a digit, so "%02x" gives zeros and width
    // 2.
    place.zeros = text.substr(at, 1) == "0";
    place.width = takeNumber(text, at);
    // A point without digits gives precision 0, so "%.f" rounds to a whole number.
    if (text.substr(at, 1) == ".") place.precision = takeNumber(text, ++at);
    if (at == text.size() || std::string_view("dsfx%").find(text[at]) == std::string_view::npos)
        return {};
    place.kind = text[at];
    place.length = at + 1;
    return place;
}

bool isNumbered(std::string_view text) {
    // When find has no match it returns npos, which is larger than any size and ends the loop.
    for (size_t at = text.find('{'); at < text.size(); at = text.find('{', at + 1))
        if (numberedPlace(text.substr(at))) return true;
    return false;
}

void write(std::string& result, const TextValue& value, const Place& place) {
    if (const auto* text = std::get_if<std::string_view>(&value)) {
        result += *text;
        return;
    }
    // The largest double takes 317 characters with sign and six decimals; snprintf cuts what would
    // not fit.
    char digits[400];
    const auto* whole = std::get_if<int64_t>(&value);
    const double real = whole ? double(*whole) : std::get<double>(value);
    if (place.kind == 'f')
        std::snprintf(digits, sizeof digits, place.zeros ? "%0*.*f" : "%*.*f", place.width,
                      place.precision < 0 ? 6 : place.precision, real);
    else if (place.kind == 'x')
        std::snprintf(digits, sizeof digits, "%0*x", place.width, unsigned(int64_t(real)));
    else if (whole)
        std::snprintf(digits, sizeof digits, place.zeros ? "%0*" PRId64 : "%*" PRId64, place.width,
                      *whole);
    else if (place.kind == 'd')
        std::snprintf(digits, sizeof digits, place.zeros ? "%0*.0f" : "%*.0f", place.width,
                      std::trunc(real));
    else
        std::snprintf(digits, sizeof digits, "%.14g", real);
    result += digits;
}

}  // namespace

std::string formatText(std::string_view text, std::span<const TextValue> values) {
    const auto placeAt = isNumbered(text) ? numberedPlace : nextPlace;
    std::string result;
    result.reserve(text.size() + 16 * values.size());
    for (size_t at = 0, taken = 0; at < text.size();) {
        const std::string_view rest = text.substr(at);
        const std::optional<Place> place = placeAt(rest);
        if (!place) {
            result += text[at++];
            continue;
        }
        at += place->length;
        // "%%" uses up no value: in "%d%% of %s" the "%s" takes the second. `taken` also counts
        // past the end, where such a place vanishes: "%d %d" with 7 alone gives "7 ".
        const size_t number = place->kind == '%' ? 0 : place->number ? place->number : ++taken;
        if (place->kind == '%')
            result += '%';
        else if (number <= values.size())
            write(result, values[number - 1], *place);
        else if (place->number)
            result += rest.substr(0, place->length);
    }
    return result;
}

}  // namespace game
