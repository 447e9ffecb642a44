#pragma once
#include <list>

namespace gameserver {
[[noreturn]] void ThrowJsonMisuse(const char* condition);
}

// Reading a missing member of a const object throws an exception instead of aborting the program.
#define JSON_ASSERT(condition) ((condition) ? void() : ::gameserver::ThrowJsonMisuse(#condition))
#include <nlohmann/json.hpp>

namespace gameserver {

/// The members of a JSON object. They keep their order, which the client can see, and references stay valid when other
/// members are added or removed.
template <class Key, class T, class IgnoredOrder, class Allocator>
struct JsonMembers : std::list<std::pair<const Key, T>> {
    using List = std::list<std::pair<const Key, T>>;
    using key_type = Key;
    using mapped_type = T;
    using key_compare = std::equal_to<>;
    using typename List::const_iterator;
    using typename List::iterator;
    using typename List::value_type;

    using List::erase;
    using List::List;

    iterator find(std::string_view key) {
        return std::find_if(this->begin(), this->end(),
                            [key](const value_type& member) { return member.first == key; });
    }
    const_iterator find(std::string_view key) const { return const_cast<JsonMembers*>(this)->find(key); }
    size_t count(std::string_view key) const { return find(key) != this->end(); }

    template <class Value>
    std::pair<iterator, bool> emplace(std::string_view key, Value&& value) {
        if (const iterator found = find(key); found != this->end()) return {found, false};
        return {List::emplace(this->end(), key, std::forward<Value>(value)), true};
    }
    T& operator[](std::string_view key) { return emplace(key, nullptr).first->second; }
    std::pair<iterator, bool> insert(const value_type& member) { return emplace(member.first, member.second); }
    size_t erase(std::string_view key) {
        return this->remove_if([key](const value_type& member) { return member.first == key; });
    }
};

/// The type of all documents of the server. It is deliberately not the client's JSON code, so that a spelling mistake
/// shows.
using Json = nlohmann::basic_json<JsonMembers>;

/// Finds the value at a path such as "player.name" or "world.shires.C01_T001.reachable". Entries of a list are found by
/// their "id" or their index. Returns null if there is no such value.
const Json* Find(const Json& document, std::string_view path);

/// Finds the entry of a list whose member `key` has this text. Returns null if there is none.
const Json* FindEntry(const Json& list, std::string_view id, std::string_view key = "id");
Json* FindEntry(Json& list, std::string_view id, std::string_view key = "id");

// Declared here so that other files need not compile nlohmann's parser and writer.

/// Throws an error that names `source` if the text isn't valid JSON.
Json ParseJson(std::string_view text, std::string_view source);
std::string JsonText(const Json& value);

}  // namespace gameserver
