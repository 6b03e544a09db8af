// What reports say, by the name of each property, and how analytics services read it. Values are texts, booleans,
// numbers, lists of these, and further properties. "na" stands for what is missing or unknown.
#pragma once
#include <any>
#include <optional>
#include <string>
#include <vector>

#include "events/event.h"
#include "net/protocol/forward.h"

namespace Zal {

using EventDelegate::Properties;

inline constexpr const char* NOT_AVAILABLE = "na";

// The value as services get it: texts of any kind as std::string, whole numbers as int32_t or int64_t.
std::any Normalized(std::any value);
// As the game server sends them.
Properties ToProperties(const OrvexNet::GameServerMap& map);

// "1,2,3" for a list, "{a:1},{b:2}" for properties, "True" for a boolean, and nothing for no value.
std::string ConvertToString(const std::any& value);
// The property in this way; NOT_AVAILABLE when it is missing.
std::string TextOf(const Properties& properties, const std::string& name);

// How services read what they need. A value of another type is converted by its text, which the log tells; none when it
// is missing, or no T. "na" is a text like others. T is a text, a boolean, or a number of 32 or 64 bits.
template <class T>
std::optional<T> GetProperty(const Properties& properties, const std::string& name);
// The same for each element of a list; those that are no T are as a new T. None when there is no list, and for
// a std::vector of anything but T and std::any.
template <class T>
std::optional<std::vector<T>> GetObjectListProperty(const Properties& properties, const std::string& name);

}  // namespace Zal
