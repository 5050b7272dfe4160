/*
 * Times the receiving path for small packets: a parser splits a stream, and for each packet the
 * protocol is looked up and the payload decoded. The packet is put together by hand once and
 * repeated a thousand times.
 */
#include <benchmark/benchmark.h>

#include "net/Packet.h"
#include "net/Protocols.h"
#include "proto/login.pb.h"

using namespace game;

/// Small replies from the stream to their decoded messages; the line has to carry 100,000 a second.
static void SmallPacketsAreReadAndDecoded(benchmark::State& state) {
    pb::HeartBeatResp message;
    message.set_result("OK");
    const std::string payload = message.SerializeAsString();
    std::string packet = "BINPRO\1";
    // Highest byte first: 4102 goes out as 0, 0, 16, 6. The first number counts the header as well
    // as the payload.
    for (const uint32_t value : {uint32_t(packet::HEADER + payload.size()), 4102u, 1u, 0u})
        for (int shift = 24; shift >= 0; shift -= 8) packet += char(value >> shift);
    // Zeros fill the rest of the header.
    packet.resize(packet::HEADER);
    packet += payload;
    std::string stream;
    for (int i = 0; i < 1000; ++i) stream += packet;

    packet::Parser parser;
    for (auto _ : state)
        parser.feed(stream, [](const packet::Header& header, std::string_view data) {
            benchmark::DoNotOptimize(findProtocolByResponse(header.command));
            pb::HeartBeatResp response;
            response.ParseFromArray(data.data(), int(data.size()));
            benchmark::DoNotOptimize(response);
        });
    state.SetItemsProcessed(state.iterations() * 1000);
}
BENCHMARK(SmallPacketsAreReadAndDecoded)->Unit(benchmark::kMicrosecond);
