/*
 * Creates version records and decides which of two is newer, by timestamp and by client version,
 * compared number by number.
 */
#include "assets/manifests/manifests.h"
#include "assets/manifests/AssetBundleUtility.h"
#include "base/text.h"
#include "engine/Application.h"
#include "engine/Log.h"
#include "engine/Player.h"

namespace Diza {
namespace {

std::vector<long> VersionNumbers(const std::string& version) {
    std::vector<long> numbers;
    // strtol gives 0 for a part without digits.
    for (const std::string& part : Split(version, '.')) numbers.push_back(std::strtol(part.c_str(), nullptr, 10));
    return numbers;
}

bool IsVersionAtLeast(const std::string& own, const std::string& other) {
    // An empty own version is never enough, not even against another empty one.
    if (own.empty() || other.empty()) return !own.empty();
    const std::vector<long> ownNumbers = VersionNumbers(own), otherNumbers = VersionNumbers(other);
    // As numbers, 1.10 is above 1.9, which a comparison of texts would reverse. Different part
    // counts, as in 1.2 and 1.2.0, are logged and give false.
    if (ownNumbers.size() == otherNumbers.size()) return ownNumbers >= otherNumbers;
    engine::Log::Write(engine::LogType::Error, nullptr, "Versioning patterns mismatch: this: {0}, other: {1}", own,
                       other);
    return false;
}

}  // namespace

AssetDataVersion::AssetDataVersion(std::string hash)
    : Version("1.0"),
      Platform(AssetBundleUtility::GetCurrentPlatformName()),
      Hash(std::move(hash)),
      Timestamp(engine::Player::Clock().UtcTicks()),
      MinClientVersion(engine::Application::Version()) {}

bool AssetDataVersion::operator>(const AssetDataVersion& other) const {
    return Timestamp > other.Timestamp && IsVersionAtLeast(MinClientVersion, other.MinClientVersion);
}

}  // namespace Diza
