#include "foundation/Foundation.h"
#include "foundation/ParsedReward.h"
#include "foundation/StringUtils.h"
#include "foundation/enumerations.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/json/JsonParser.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/TaskScheduler.h"

#include <benchmark/benchmark.h>
#include <simdjson.h>

namespace {

using namespace Diza;

class Clock final : public engine::IClock {
public:
    double seconds = 0;

    double Time() const override { return seconds; }
    double DeltaTime() const override { return 0.05; }
    double UnscaledTime() const override { return seconds; }
    double UnscaledDeltaTime() const override { return 0.05; }
    double RealTime() const override { return seconds; }
    double TimeScale() const override { return 1; }
    void SetTimeScale(double) override {}
    int FrameCount() const override { return 1; }
    int64_t UtcTicks() const override { return DateTime(2019, 3, 1).AddSeconds(seconds).Ticks(); }
    TimeSpan LocalOffset() const override { return {}; }
};

/// 10,000 timed events. The argument is the number of events that fire in each tick.
void TickOfTimedEvents(benchmark::State& state) {
    Clock clock;
    const Foundation foundation(&clock);
    TaskScheduler scheduler(clock);
    for (int i = 0; i < 10'000; ++i) {
        if (i < state.range(0))
            scheduler.ScheduleRecurringEvent(
                0, [] {}, "due");
        else
            scheduler.ScheduleEvent(
                1e9f, [] {}, 0, "later " + std::to_string(i));
    }
    for (auto _ : state) {
        clock.seconds += 0.06;
        scheduler.Tick();
    }
}
BENCHMARK(TickOfTimedEvents)->Arg(0)->Arg(1)->Arg(100)->Unit(benchmark::kMicrosecond);

void LineThatNobodyWants(benchmark::State& state) {
    Foundation foundation;
    foundation.logRoute = state.range(0) ? LogRoute::CoreLogger : LogRoute::RemoteLogger;
    const std::string name = "a regiment with a name that needs memory of its own";
    int count = 0;
    for (auto _ : state) DebugLog::Info("Loaded {0} of {1}: {2:0.0}", ++count, name, 0.5);
}
BENCHMARK(LineThatNobodyWants)->Arg(0)->Arg(1);

void FormattedText(benchmark::State& state) {
    const std::string name = "Pikemen";
    int count = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(StringUtils::SafeFormat("Loaded {0} of {1}: {2:0.0}", ++count, name, 0.5));
}
BENCHMARK(FormattedText);

struct ItemStats {
    int attackRating = 0;
    int armor = 0;
    double criticalChance = 0;
    float factor = 1;
    FIELDS(attackRating, armor, criticalChance, factor)
};

struct ConfigItem {
    std::string itemGroup;
    std::string id;
    std::string rarity;
    std::string itemSlot;
    int artPackageId = 1;
    std::string artCategoryId;
    OrderedMap<std::string, Ptr<ItemStats>> stats;
    FIELDS(itemGroup, id, rarity, itemSlot, artPackageId, artCategoryId, stats)
};

struct ConfigRegiment {
    std::string id;
    std::string displayName;
    std::string description;
    std::string unitTemplate;
    UnitType type = UnitType::None;
    bool isCommander = false;
    int stackSize = 1;
    int64_t availableFrom = 0;
    std::vector<std::string> abilities;
    std::vector<int> xpPerLevel;
    std::vector<Ptr<ParsedReward>> rewards;
    FIELDS(id, displayName, description, unitTemplate, type, isCommander, stackSize, availableFrom, abilities,
           xpPerLevel, rewards)
};

struct ConfigFile {
    std::vector<Ptr<ConfigItem>> items;
    std::vector<Ptr<ConfigRegiment>> regiments;
    FIELDS(items, regiments)
};

/// A text of 5 MB with 6,500 items and regiments, which contain 40,000 records.
const std::string& Configuration() {
    static const std::string json = [] {
        ConfigFile file;
        for (int i = 0; i < 3'000; ++i) {
            const auto item = Make<ConfigItem>();
            item->itemGroup = i % 3 ? "sword_two_handed" : "bow";
            item->id = "item_" + std::to_string(i) + "_of_the_northern_kings";
            item->rarity = "legendary";
            item->itemSlot = "Weapon";
            item->artCategoryId = "weapons/northern/" + std::to_string(i % 40);
            for (int level = 1; level <= 10; ++level) {
                const auto stats = Make<ItemStats>();
                stats->attackRating = 10 * level + i;
                stats->armor = i % 7;
                stats->criticalChance = level / 64.0;
                item->stats.Set(std::to_string(level), stats);
            }
            file.items.push_back(item);
        }
        for (int i = 0; i < 3'500; ++i) {
            const auto regiment = Make<ConfigRegiment>();
            regiment->id = "REG_" + std::to_string(i);
            regiment->displayName = "regiment_name_" + std::to_string(i);
            regiment->description =
                "They have held the pass for three generations, and " + std::to_string(i) + " winters more they will.";
            regiment->unitTemplate = "template_heavy_cavalry_" + std::to_string(i % 60);
            regiment->type = UnitType::LightCavalry;
            regiment->stackSize = 12;
            regiment->availableFrom = 1'552'031'417'000 + i;
            regiment->abilities = {"charge", "hold_the_line", "shield_wall_improved"};
            for (int level = 0; level < 20; ++level) regiment->xpPerLevel.push_back(level * level * 125);
            for (const char* name : {"gold", "wood", "REG_token"}) {
                const auto reward = Make<ParsedReward>();
                reward->name = name;
                reward->type = "resource";
                reward->amount = 1000 + i;
                regiment->rewards.push_back(reward);
            }
            file.regiments.push_back(regiment);
        }
        return JsonMapper::ToJson(file);
    }();
    return json;
}

void CountBytes(benchmark::State& state) {
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * Configuration().size()));
}

void ConfigurationParsedAlone(benchmark::State& state) {
    simdjson::dom::parser parser;
    const simdjson::padded_string json(Configuration());
    for (auto _ : state) benchmark::DoNotOptimize(parser.parse(json).error());
    CountBytes(state);
}
BENCHMARK(ConfigurationParsedAlone)->Unit(benchmark::kMillisecond);

/// The destruction of the records isn't measured, because the game keeps them. Neither is the cleaning up of the heap.
void ConfigurationToRecords(benchmark::State& state) {
    for (auto _ : state) {
        Ptr<ConfigFile> file = JsonParser::Deserialize<ConfigFile>(Configuration(), "configuration");
        state.PauseTiming();
        file = nullptr;
        void* const large = std::malloc(1 << 16);
        benchmark::DoNotOptimize(large);
        std::free(large);
        state.ResumeTiming();
    }
    CountBytes(state);
}
BENCHMARK(ConfigurationToRecords)->Unit(benchmark::kMillisecond);

void ConfigurationByTheMapper(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(JsonMapper::ToObject<ConfigFile>(Configuration()));
    CountBytes(state);
}
BENCHMARK(ConfigurationByTheMapper)->Unit(benchmark::kMillisecond);

void ConfigurationWritten(benchmark::State& state) {
    const auto file = JsonParser::Deserialize<ConfigFile>(Configuration(), "configuration");
    for (auto _ : state) benchmark::DoNotOptimize(JsonMapper::ToJson(*file));
    CountBytes(state);
}
BENCHMARK(ConfigurationWritten)->Unit(benchmark::kMillisecond);

}  // namespace
