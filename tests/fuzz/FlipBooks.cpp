#include "Fuzz.h"
#include "engine/anim/FlipBook.h"

using namespace engine;

/// Whatever a flip-book's file holds, it can be played.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    putFile("fuzz.gaf.json", data, size);
    const auto book = make<FlipBook>("fuzz.gaf");
    book->play(true);
    for (const double seconds : {0.0, 0.3, 5.0}) book->advance(seconds);
    book->gotoAndStop(book->frameCount());
    return 0;
}
