// One value of the session protocol: null, a boolean, a number of one of four widths, a text, a list or a
// map. Copies of a value share its list or map.
#pragma once
#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/core/ptr.h"
#include "engine/fields/type_of.h"

namespace OrvexNet {

class GameServerMap;
class SessionValue;
using SessionList = std::vector<SessionValue>;

// The tag that announces a value on the wire.
enum class DataType : uint8_t {
  Null = 0,
  Bool = 1,
  Byte = 2,
  Short = 3,
  Int = 4,
  Long = 5,
  UtfString = 8,
  Array = 17,
  Object = 18
};

class SessionValue {
 public:
  SessionValue() = default;
  SessionValue(std::nullptr_t) {}
  // Whole numbers keep their width. Wider unsigned ones have none on the wire: convert them first.
  template <class T>
    requires(std::same_as<T, bool> || std::same_as<T, uint8_t> || (std::signed_integral<T> && sizeof(T) > 1))
  SessionValue(T value)
      : _content(std::in_place_type<std::conditional_t<sizeof(T) == 8, int64_t, T>>, value) {}
  SessionValue(std::string text) : _content(std::move(text)) {}
  SessionValue(std::string_view text) : _content(std::string(text)) {}
  SessionValue(const char* text) : _content(std::string(text)) {}
  SessionValue(Engine::Ptr<SessionList> list);
  SessionValue(Engine::Ptr<GameServerMap> map);
  SessionValue(SessionList list);

  DataType Type() const;
  bool IsNull() const { return _content.index() == 0; }
  // The content when it is exactly a T, else none.
  template <class T>
  const T* If() const {
    return std::get_if<T>(&_content);
  }

  // The content as another type. Numbers change their width, numbers and texts change into each other,
  // booleans count as 1 and 0. Throws RangeError when a number doesn't fit, FormatError when a text is no
  // number, and InvalidCast when the kinds don't go together. Null turns into an empty text or vector, and into
  // no SessionList or map; it is no number.
  template <class T>
  T To() const;

  bool ToBoolean() const;
  int64_t ToInteger(int64_t least, int64_t most) const;
  double ToReal() const;
  std::string ToText() const;
  Engine::Ptr<GameServerMap> ToMap() const;
  Engine::Ptr<SessionList> ToList() const;

 private:
  std::variant<std::monostate, bool, uint8_t, int16_t, int32_t, int64_t, std::string,
               Engine::Ptr<SessionList>, Engine::Ptr<GameServerMap>>
      _content;
};

template <class T>
struct ListElement;
template <class T>
struct ListElement<std::vector<T>> {
  using Type = T;
};

template <class T>
T SessionValue::To() const {
  if constexpr (std::is_same_v<T, SessionValue>) {
    return *this;
  } else if constexpr (std::is_same_v<T, bool>) {
    return ToBoolean();
  } else if constexpr (std::is_integral_v<T>) {
    using Limits = std::numeric_limits<T>;
    constexpr int64_t MOST = sizeof(T) < 8 ? int64_t(Limits::max()) : std::numeric_limits<int64_t>::max();
    return static_cast<T>(ToInteger(int64_t(Limits::min()), MOST));
  } else if constexpr (std::is_floating_point_v<T>) {
    return static_cast<T>(ToReal());
  } else if constexpr (std::is_same_v<T, std::string>) {
    return ToText();
  } else if constexpr (std::is_same_v<T, Engine::Ptr<GameServerMap>>) {
    return ToMap();
  } else if constexpr (std::is_same_v<T, Engine::Ptr<SessionList>>) {
    return ToList();
  } else {
    T elements;
    if (const auto list = ToList()) {
      elements.reserve(list->size());
      for (const SessionValue& value : *list) {
        elements.push_back(value.To<typename ListElement<T>::Type>());
      }
    }
    return elements;
  }
}

}  // namespace OrvexNet

// A field may hold any value.
template <>
struct Engine::ValueTypeFor<OrvexNet::SessionValue> {
  static constexpr PlainValueType<OrvexNet::SessionValue, ValueKind::Other> TYPE{};
};
