#include "base/Kind.h"
#include <cstring>

namespace base {
namespace {

template <class T>
T Load(const void* at) {
    T value;
    std::memcpy(&value, at, sizeof value);
    return value;
}

template <class T>
bool Store(void* at, int64_t value) {
    const T stored = static_cast<T>(value);
    if (static_cast<int64_t>(stored) != value || (std::is_unsigned_v<T> && value < 0)) return false;
    std::memcpy(at, &stored, sizeof stored);
    return true;
}

}  // namespace

template const Kind& KindOf<bool>();
template const Kind& KindOf<int>();
template const Kind& KindOf<int64_t>();
template const Kind& KindOf<float>();
template const Kind& KindOf<double>();
template const Kind& KindOf<std::string>();
template const Kind& KindOf<Vec2>();
template const Kind& KindOf<Vec3>();
template const Kind& KindOf<Color>();
template const Kind& KindOf<DateTime>();
template const Kind& KindOf<std::vector<int>>();
template const Kind& KindOf<std::vector<std::string>>();

int64_t ReadInt(const Kind& kind, const void* at) {
    switch (kind.size) {
    case 1:
        return kind.isSigned ? Load<int8_t>(at) : Load<uint8_t>(at);
    case 2:
        return kind.isSigned ? Load<int16_t>(at) : Load<uint16_t>(at);
    case 4:
        return kind.isSigned ? int64_t{Load<int32_t>(at)} : int64_t{Load<uint32_t>(at)};
    default:
        return Load<int64_t>(at);
    }
}

bool WriteInt(const Kind& kind, void* at, int64_t value) {
    switch (kind.size) {
    case 1:
        return kind.isSigned ? Store<int8_t>(at, value) : Store<uint8_t>(at, value);
    case 2:
        return kind.isSigned ? Store<int16_t>(at, value) : Store<uint16_t>(at, value);
    case 4:
        return kind.isSigned ? Store<int32_t>(at, value) : Store<uint32_t>(at, value);
    default:
        return Store<int64_t>(at, value);  // unsigned numbers above INT64_MAX are passed as negative ones
    }
}

double ReadFloat(const Kind& kind, const void* at) {
    return kind.size == sizeof(float) ? Load<float>(at) : Load<double>(at);
}

void WriteFloat(const Kind& kind, void* at, double value) {
    if (kind.size == sizeof(float)) {
        const float single = static_cast<float>(value);
        std::memcpy(at, &single, sizeof single);
    } else {
        std::memcpy(at, &value, sizeof value);
    }
}

std::vector<Field> described::Join(std::span<const Field> own, const std::vector<Field>* inherited, size_t offset) {
    std::vector<Field> fields(own.begin(), own.end());
    if (inherited)
        for (Field field : *inherited) {
            field.offset += offset;
            fields.push_back(field);
        }
    return fields;
}

}  // namespace base
