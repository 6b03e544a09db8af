#include "sdk/data/data_path.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "engine/core/contains.h"

namespace Kestova {

using Orvex::JsonValue;

namespace {

// A path from outside can't make a list of any length.
constexpr size_t LARGEST_INDEX = 100'000;

std::string ReadName(std::string_view path, size_t& place) {
  std::string name;
  for (; place < path.size() && path[place] != '.' && path[place] != '['; place++) {
    if (path[place] == '\\' && place + 1 < path.size()) place++;
    name += path[place];
  }
  return name;
}

size_t ReadIndex(std::string_view path, size_t& place) {
  const size_t end = path.find(']', place);
  const std::string_view digits = path.substr(place + 1, end == path.npos ? end : end - place - 1);
  const bool isNumber = !digits.empty() && digits.find_first_not_of("0123456789") == digits.npos;
  const auto index = isNumber && end != path.npos ? Orvex::ParseInteger(digits) : std::nullopt;
  if (!index || size_t(*index) > LARGEST_INDEX) throw DataError("Invalid path", std::string(path));
  place = end + 1;
  return size_t(*index);
}

JsonValue* Follow(JsonValue& value, const Data::Step& step) {
  if (const auto* const name = std::get_if<std::string>(&step)) {
    auto* const object = value.As<JsonValue::Object>();
    return object ? object->Find(*name) : nullptr;
  }
  auto* const list = value.As<JsonValue::Array>();
  const size_t index = std::get<size_t>(step);
  return list && index < list->size() ? &(*list)[index] : nullptr;
}

// The place itself, made when it isn't there. What stands in its way, and is no container of this kind, goes.
JsonValue& Make(JsonValue& value, const Data::Step& step) {
  if (const auto* const name = std::get_if<std::string>(&step)) {
    if (!value.As<JsonValue::Object>()) value = JsonValue::Object();
    return (*value.As<JsonValue::Object>())[*name];
  }
  if (!value.As<JsonValue::Array>()) value = JsonValue::Array();
  auto& list = *value.As<JsonValue::Array>();
  const size_t index = std::get<size_t>(step);
  if (index >= list.size()) list.resize(index + 1);
  return list[index];
}

bool AreEqualNumbers(int64_t whole, double real) {
  constexpr double LIMIT = 9223372036854775808.0;  // the first beyond the range
  return real >= -LIMIT && real < LIMIT && static_cast<int64_t>(real) == whole && double(whole) == real;
}

template <class T>
bool HaveSame(const JsonValue& a, const JsonValue& b) {
  const T *const left = a.As<T>(), *const right = b.As<T>();
  return left && right && *left == *right;
}

void CheckRoot(const JsonValue& root, const char* access, const std::string& path) {
  if (root.IsNull() || root.As<JsonValue::Object>()) return;
  const char* const kind = root.As<JsonValue::Array>() ? "List" : "Value";
  throw DataError(std::string("Non-Dictionary ") + access + " access: " + kind, path);
}

}  // namespace

std::vector<Data::Step> Data::SplitObjPath(std::string_view path) {
  size_t place = 0;
  std::vector<Step> steps{ReadName(path, place)};
  while (place < path.size()) {
    if (path[place] == '[') {
      steps.emplace_back(ReadIndex(path, place));
    } else if (path[place] == '.') {
      steps.emplace_back(ReadName(path, ++place));
    } else {
      throw DataError("Invalid path", std::string(path));
    }
  }
  return steps;
}

std::string Data::EscapeName(const std::string& name) {
  std::string escaped;
  for (const char character : name) {
    // The last one stands for appending in deltas.
    if (Engine::Contains(".[\\<", character)) escaped += '\\';
    escaped += character;
  }
  return escaped;
}

const JsonValue* Data::Find(const JsonValue& root, const std::string& path) {
  auto* value = const_cast<JsonValue*>(&root);
  for (const Step& step : SplitObjPath(path)) {
    value = Follow(*value, step);
    if (!value) return nullptr;
  }
  return value;
}

void Data::Set(JsonValue& root, const std::string& path, JsonValue value) {
  CheckRoot(root, "Set", path);
  JsonValue* place = &root;
  for (const Step& step : SplitObjPath(path)) place = &Make(*place, step);
  *place = std::move(value);
}

void Data::Del(JsonValue& root, const std::string& path) {
  CheckRoot(root, "Del", path);
  std::vector<Step> steps = SplitObjPath(path);
  const Step last = steps.back();
  steps.pop_back();
  JsonValue* parent = &root;
  for (const Step& step : steps) {
    parent = Follow(*parent, step);
    if (!parent) return;
  }
  if (const auto* const name = std::get_if<std::string>(&last)) {
    if (auto* const object = parent->As<JsonValue::Object>()) object->Remove(*name);
  } else if (auto* const list = parent->As<JsonValue::Array>()) {
    list->resize(std::min(list->size(), std::get<size_t>(last)));
  }
}

JsonValue::Object Data::Merge(const JsonValue::Object& added, JsonValue::Object into) {
  for (const auto& [name, value] : added) {
    JsonValue* const known = into.Find(name);
    if (!known) {
      into[name] = value;
    } else if (auto* const list = known->As<JsonValue::Array>()) {
      const auto* const more = value.As<JsonValue::Array>();
      if (more) {
        list->insert(list->end(), more->begin(), more->end());
      } else {
        list->push_back(value);
      }
    } else if (auto* const object = known->As<JsonValue::Object>()) {
      const auto* const other = value.As<JsonValue::Object>();
      *known = other ? JsonValue(Merge(*other, *object)) : value;
    }
  }
  return into;
}

bool Data::IsEqual(const JsonValue& a, const JsonValue& b) {
  if (a.IsNull() && b.IsNull()) return true;
  if (a.As<int64_t>() && b.As<double>()) return AreEqualNumbers(*a.As<int64_t>(), *b.As<double>());
  if (a.As<double>() && b.As<int64_t>()) return IsEqual(b, a);
  if (HaveSame<bool>(a, b) || HaveSame<int64_t>(a, b) || HaveSame<double>(a, b) ||
      HaveSame<std::string>(a, b)) {
    return true;
  }
  if (const auto *left = a.As<JsonValue::Array>(), *right = b.As<JsonValue::Array>(); left && right) {
    return std::ranges::equal(*left, *right, &Data::IsEqual);
  }
  const auto *const left = a.As<JsonValue::Object>(), *const right = b.As<JsonValue::Object>();
  if (!left || !right || left->size() != right->size()) return false;
  return std::ranges::all_of(*left, [&](const auto& member) {
    const JsonValue* const other = right->Find(member.first);
    return other && IsEqual(member.second, *other);
  });
}

}  // namespace Kestova
