// Values as online options hold them: numbers with a fraction are whole ones, times ten million, times are milliseconds
// since 1970, and vectors and colours short texts.
#pragma once
#include <string>

#include "base/json/json_value.h"
#include "base/values/numbers.h"
#include "engine/fields/type_of.h"

namespace Orvex {

struct TypeHelper {
  static constexpr int64_t FloatLongOffset = 10'000'000;
  // Without what a whole number can't hold.
  template <class Real>
  static int64_t ToLongFloating(Real value) {
    return ToInteger<int64_t>(value * Real(FloatLongOffset));
  }
  template <class Real>
  static Real FromLongFloating(int64_t value) {
    return Real(double(value) / double(FloatLongOffset));
  }

  // The type that options know by a short name, as "int" or "Vector3", in any case; none for others.
  static const Engine::ValueType* GetType(std::string_view name);
  // Yes or no, numbers with a sign, and texts.
  static bool IsPrimitiveType(const Engine::ValueType& type);
  static bool IsCommonType(const Engine::ValueType& type);       // times and GUIDs
  static bool IsEngineBasicType(const Engine::ValueType& type);  // vectors and colours

  // For values that IsPrimitiveType. The way back throws FormatError when the option holds another kind of value.
  static JsonValue PrimitiveTo(Engine::Value value);
  static void PrimitiveFrom(const JsonValue& option, Engine::Value value);

  // Throws NotSupported for types that options can't hold. What is missing becomes the text "null".
  static JsonValue Serialize(Engine::Value value);
  template <class T>
  static JsonValue Serialize(const T& value) {
    return Serialize({const_cast<T*>(&value), Engine::TypeOf<T>()});
  }
};

// The text as one argument of a command, in quotes when it is empty or has spaces.
std::string ToLiteral(std::string_view text);

}  // namespace Orvex
