#include "engine/json/Json.h"
#include <benchmark/benchmark.h>
#include <simdjson.h>

using namespace engine;

namespace {

struct Price {
    std::string currency = "gold";
    int amount = 0;
    FIELDS(currency, amount)
};

/// A typical record, of which a game server sends thousands.
struct Regiment {
    std::string id;
    std::string definition;
    int level = 0;
    int64_t createdAt = 0;
    double health = 0;
    bool isHurt = false;
    Ptr<Price> price;
    std::vector<int> slots;
    OrderedMap<std::string, int> stats;
    FIELDS(id, definition, level, createdAt, health, isHurt, price, slots, stats)
};

/// About 5 MB.
const std::string& Answer() {
    static const std::string json = [] {
        std::vector<Regiment> regiments;
        for (int i = 0; i < 23'000; ++i) {
            Regiment one;
            one.id = "regiment_" + std::to_string(i * 7919) + "_of_the_player";
            one.definition = i % 3 ? "ArcherHuman" : "KnightOfTheRound_elite";
            one.level = i % 80;
            one.createdAt = 1'551'441'600'000 + i;
            one.health = i / 7.0;
            one.price = Make<Price>();
            one.price->amount = i;
            one.slots = {i % 5, i % 7, i % 11};
            one.stats = {{"attack", i}, {"defence", 2 * i}, {"speed", 3}};
            regiments.push_back(std::move(one));
        }
        return Json::Write(regiments);
    }();
    return json;
}

void Bytes(benchmark::State& state) {
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * Answer().size()));
}

void ParseAlone(benchmark::State& state) {
    simdjson::dom::parser parser;
    const simdjson::padded_string json(Answer());
    for (auto _ : state) benchmark::DoNotOptimize(parser.parse(json).error());
    Bytes(state);
}
BENCHMARK(ParseAlone)->Unit(benchmark::kMillisecond);

void ReadRecords(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(Json::Read<std::vector<Regiment>>(Answer()));
    Bytes(state);
}
BENCHMARK(ReadRecords)->Unit(benchmark::kMillisecond);

void ReadRecordsWithoutTheirEnd(benchmark::State& state) {
    for (auto _ : state) {
        auto read = std::make_unique<std::vector<Regiment>>(Json::Read<std::vector<Regiment>>(Answer()));
        state.PauseTiming();
        read.reset();
        state.ResumeTiming();
    }
    Bytes(state);
}
BENCHMARK(ReadRecordsWithoutTheirEnd)->Unit(benchmark::kMillisecond);

void WriteRecords(benchmark::State& state) {
    const auto regiments = Json::Read<std::vector<Regiment>>(Answer());
    for (auto _ : state) benchmark::DoNotOptimize(Json::Write(regiments));
    Bytes(state);
}
BENCHMARK(WriteRecords)->Unit(benchmark::kMillisecond);

}  // namespace
