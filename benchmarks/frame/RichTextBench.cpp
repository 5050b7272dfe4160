/*
 * Times the layout of chat messages, once with rich labels and once with a bare loop that breaks
 * the same words by their widths. Both take their texts from `message`, with a number that grows
 * from call to call, so no layout can be reused from the round before. The line counters let a
 * reader check that both did a similar amount of work.
 */
#include <SDL_ttf.h>
#include <benchmark/benchmark.h>

#include "app/Registry.h"
#include "app/config/Resources.h"
#include "app/config/table/TableFiles.h"
#include "app/config/table/Tables.h"
#include "app/extension/Ex.h"
#include "app/extension/ui/RichLabelText.h"
#include "engine/files/Files.h"

using namespace game;
using namespace engine;

namespace {

constexpr int MESSAGES = 12;
constexpr double WIDTH = 500, SIZE = 20;

/// What somebody says in the chat; the numbers differ each time.
std::string message(int number, const char* icon, const char* color) {
    // One operand has to be a `std::string`, as two plain character pointers cannot be added.
    // Number 3 is offered as 111.
    return icon + std::string("Traded ") + color + std::to_string(number * 37 % 10'000) +
           " lanterns for the old map, the harbour master was delighted. " +
           "Who comes along to the tower " + std::to_string(number) + " times tonight?";
}

/// A screenful of chat, 24 lines, with an icon and colours in each message …
void RichLabelsFillAScreen(benchmark::State& state) {
    useResources();
    Tables tables(gameTables());
    ixo.data = &tables;
    std::vector<ex::Ptr<ex::RichLabelText>> labels;
    for (int i = 0; i < MESSAGES; ++i)
        labels.push_back(ex::richLabel(op().fontSize(SIZE).size(WIDTH, 0)));
    int number = 0;
    for (auto _ : state)
        for (const auto& label : labels)
            label->setRichText(message(++number, "[ii=161020008]", "[c=#FF8080]"));
    // Taken from the first label and multiplied, since the messages differ just in their numbers.
    state.counters["lines"] = MESSAGES * labels[0]->lineCount();
    // `tables` dies with this function, so the registry must not keep its address.
    ixo = {};
}
BENCHMARK(RichLabelsFillAScreen)->Unit(benchmark::kMicrosecond);

/// … and the same words broken into lines by a bare loop that only asks SDL_ttf for their widths.
void RichLabelsBare(benchmark::State& state) {
    TTF_Init();
    TTF_Font* const font =
        TTF_OpenFont((files::programFolder() + "res/Fonts/Latin.ttf").c_str(), int(SIZE));
    int number = 0, lines = 0;
    // `lines` starts from 0 in each round, so the counter shows one screenful and not the sum.
    for (auto _ : state)
        for (int i = lines = 0; i < MESSAGES; ++i) {
            std::string text = message(++number, "", "");
            double x = 24;
            ++lines;
            // `strtok` writes zeros into the text, which is why each message is a string of its
            // own.
            for (char* word = strtok(text.data(), " "); word; word = strtok(nullptr, " ")) {
                int width = 0;
                TTF_SizeUTF8(font, word, &width, nullptr);
                // At x = 470 a word of 40 would end at 510, beyond 500, so it opens a new line at
                // 0. A gap of 5 follows each word.
                if (x + width > WIDTH) x = 0, ++lines;
                x += width + SIZE / 4;
            }
        }
    state.counters["lines"] = lines;
    TTF_CloseFont(font);
}
BENCHMARK(RichLabelsBare)->Unit(benchmark::kMicrosecond);

}  // namespace
