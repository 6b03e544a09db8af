#include "devtools/framework/debug_menu.h"

#include <algorithm>
#include <array>

#include "base/values/numbers.h"
#include "base/values/time.h"

namespace Zal {

namespace {

using Kind = DebugEntry::Kind;

std::string TextOfStep(int64_t step) { return (step > 0 ? "+" : "") + std::to_string(step); }

// Numbers by their values, everything else by its letters.
bool IsBefore(const std::string& one, const std::string& other) {
  const auto number = Orvex::ParseInteger(one), otherNumber = Orvex::ParseInteger(other);
  return number && otherNumber ? *number < *otherNumber : one < other;
}

// The numbers in a text, in their order; those that aren't there are 0.
std::array<int, 6> NumbersIn(const std::string& text) {
  std::array<int, 6> numbers{};
  size_t count = 0;
  bool isInNumber = false;
  for (const char letter : text) {
    const bool isDigit = letter >= '0' && letter <= '9';
    if (isDigit && !isInNumber && ++count > numbers.size()) break;
    if (isDigit) numbers[count - 1] = std::min(numbers[count - 1] * 10 + (letter - '0'), 9999);
    isInNumber = isDigit;
  }
  return numbers;
}

int64_t NearestTime(const std::string& text) {
  const auto [year, month, day, hour, minute, second] = NumbersIn(text);
  const int nearestYear = std::clamp(year, 1970, 9999), nearestMonth = std::clamp(month, 1, 12);
  const Orvex::DateTime first(nearestYear, nearestMonth, 1);
  int days = 31;
  while ((first + Orvex::TimeSpan::FromDays(days - 1)).Month() != nearestMonth) days--;
  return Orvex::DateTime(nearestYear, nearestMonth, std::clamp(day, 1, days), std::min(hour, 23),
                         std::min(minute, 59), std::min(second, 59), Orvex::DateKind::Utc)
      .ToUnixMilliseconds();
}

}  // namespace

void DebugMenu::Heading(const std::string& text) {
  _entries.push_back({.Type = Kind::Heading, .Label = text});
}

void DebugMenu::Value(const std::string& label, const std::string& value) {
  _entries.push_back({.Type = Kind::Value, .Label = label, .Value = value});
}

void DebugMenu::Button(const std::string& label, std::function<void()> act) {
  Buttons({{label, std::move(act)}});
}

void DebugMenu::Buttons(std::vector<DebugEntry::Action> actions) {
  _entries.push_back({.Type = Kind::Buttons, .Actions = std::move(actions)});
}

void DebugMenu::Number(const std::string& label, int64_t value, std::function<void(int64_t)> set,
                       const std::vector<int64_t>& steps) {
  DebugEntry entry{.Type = Kind::Number, .Label = label, .Value = std::to_string(value)};
  for (const int64_t step : steps)
    entry.Actions.push_back({TextOfStep(step), [set, value, step] { set(value + step); }});
  entry.Take = [set](const std::string& typed) {
    if (const auto number = Orvex::ParseInteger(typed)) set(*number);
  };
  _entries.push_back(std::move(entry));
}

void DebugMenu::Switch(const std::string& label, bool isOn, std::function<void(bool)> set) {
  _entries.push_back({.Type = Kind::Switch,
                      .Label = label,
                      .IsOn = isOn,
                      .Take = [set = std::move(set)](const std::string& chosen) { set(!chosen.empty()); }});
}

void DebugMenu::Input(const std::string& label, const std::string& value,
                      std::function<void(const std::string&)> set) {
  _entries.push_back({.Type = Kind::Input, .Label = label, .Value = value, .Take = std::move(set)});
}

void DebugMenu::Search(const std::string& label, const std::string& value,
                       std::function<void(const std::string&)> set) {
  DebugEntry entry{.Type = Kind::Search, .Label = label, .Value = value, .Take = set};
  if (!value.empty()) entry.Actions = {{"Clear", [set] { set(""); }}};
  _entries.push_back(std::move(entry));
}

void DebugMenu::Date(const std::string& label, int64_t unixMilliseconds, std::function<void(int64_t)> set) {
  Input(label, Orvex::DateTime::FromUnixMilliseconds(unixMilliseconds).ToText(),
        [set = std::move(set)](const std::string& typed) { set(NearestTime(typed)); });
}

void DebugMenu::Choice(const std::string& label, const std::string& current,
                       std::function<std::vector<DebugOption>()> options,
                       std::function<void(const std::string&)> choose) {
  _entries.push_back({.Type = Kind::Choice,
                      .Label = label,
                      .Value = current,
                      .Take = std::move(choose),
                      .Options = std::move(options)});
}

void DebugMenu::Choice(const std::string& label, const std::vector<std::string>& names, size_t current,
                       std::function<void(size_t)> choose) {
  const auto options = [names] {
    std::vector<DebugOption> options;
    for (size_t i = 0; i < names.size(); i++) options.push_back({names[i], std::to_string(i)});
    return options;
  };
  Choice(label, current < names.size() ? names[current] : "", options,
         [choose = std::move(choose)](const std::string& place) { choose(std::stoul(place)); });
}

void DebugMenu::Room(const std::string& key, float height, std::function<void(Engine::SceneObject&)> fill) {
  _entries.push_back({.Type = Kind::Room, .Value = key, .Fill = std::move(fill), .Height = height});
}

void DebugMenu::Table(TableState& state, const std::vector<std::string>& titles, std::vector<Line> lines,
                      std::function<void(const std::string&)> choose) {
  state.IsAscending.resize(titles.size());
  DebugEntry header{.Type = Kind::Titles};
  for (size_t i = 0; i < titles.size(); i++) {
    header.Actions.push_back({titles[i], [&state, i] {
                                state.Column = int(i);
                                state.IsAscending[i] = !state.IsAscending[i];
                              }});
  }
  _entries.push_back(std::move(header));
  if (const size_t column = size_t(state.Column); state.Column >= 0 && column < titles.size()) {
    std::ranges::stable_sort(lines, [&](const Line& one, const Line& other) {
      const bool isAscending = state.IsAscending[column];
      const std::string &first = (isAscending ? one : other).Cells.at(column),
                        &second = (isAscending ? other : one).Cells.at(column);
      return IsBefore(first, second);
    });
  }
  for (Line& line : lines) {
    const auto take = [&state, choose, key = line.Key](const std::string&) {
      state.Chosen = key;
      if (choose) choose(key);
    };
    _entries.push_back({.Type = Kind::Cells,
                        .IsOn = line.Key == state.Chosen,
                        .Take = take,
                        .Cells = std::move(line.Cells)});
  }
}

}  // namespace Zal
