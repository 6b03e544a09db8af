// What one of the developers' menus shows: a list of entries, one below the other. A menu is a function that lists them:
//
//   void ShowProfile(DebugMenu& menu) {
//     const PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
//     menu.Value("Experience", std::to_string(status.Experience));
//     menu.Number("Level", status.Level, &SetLevel, {-1, 1, 10});
//     menu.Button("Reset all", &ResetProfile);
//   }
//
// It is called twice a second while the menu is open, so that all values are those of this moment, without any handlers.
// What a menu has to remember meanwhile, such as a filter, it keeps in Keep<State>().
#pragma once
#include <any>
#include <functional>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "core/params/parameters.h"
#include "engine/core/ptr.h"
#include "engine/scene/forward.h"

namespace Zal {

// One of those among which a choice is made.
struct DebugOption {
  std::string Text, Key;
};

// One line of the page, as the functions of DebugMenu make it.
struct DebugEntry {
  enum class Kind { Heading, Value, Buttons, Number, Switch, Input, Search, Choice, Titles, Cells, Room };
  struct Action {
    std::string Label;
    std::function<void()> Act;
  };

  Kind Type = Kind::Value;
  std::string Label, Value;
  bool IsOn = false;  // a switch; the chosen line of a table
  std::vector<Action> Actions;
  std::function<void(const std::string&)> Take;  // what was typed or chosen
  std::function<std::vector<DebugOption>()> Options;
  std::vector<std::string> Cells;
  std::function<void(Engine::SceneObject&)> Fill;
  float Height = 0;
};

class DebugMenu {
 public:
  using Kept = std::unordered_map<std::type_index, std::any>;
  // What a menu keeps is there until it is closed; its arguments are those that it was opened with.
  DebugMenu(Kept& kept, const Parameters& arguments) : Arguments(arguments), _kept(kept) {}

  const Parameters& Arguments;

  void Heading(const std::string& text);
  // The value may have several lines.
  void Value(const std::string& label, const std::string& value);
  void Button(const std::string& label, std::function<void()> act);
  // Up to four buttons beside one another.
  void Buttons(std::vector<DebugEntry::Action> actions);
  // It is typed, or goes up and down by steps, four at most. set gets the new number.
  void Number(const std::string& label, int64_t value, std::function<void(int64_t)> set,
              const std::vector<int64_t>& steps = {-1, 1});
  void Switch(const std::string& label, bool isOn, std::function<void(bool)> set);
  // What was typed is taken with the return key, or when the field is left.
  void Input(const std::string& label, const std::string& value, std::function<void(const std::string&)> set);
  // What is typed is taken letter by letter.
  void Search(const std::string& label, const std::string& value,
              std::function<void(const std::string&)> set);
  // Year to second, in UTC. What isn't understood becomes the nearest time that there is.
  void Date(const std::string& label, int64_t unixMilliseconds, std::function<void(int64_t)> set);
  // Opens a list with a search for plain text. choose gets the key.
  void Choice(const std::string& label, const std::string& current,
              std::function<std::vector<DebugOption>()> options,
              std::function<void(const std::string&)> choose);

  // The same for a few names. choose gets the place of one.
  void Choice(const std::string& label, const std::vector<std::string>& names, size_t current,
              std::function<void(size_t)> choose);
  // Whatever else the game shows, such as icons. fill adds it to an empty object, and is called again once the key is
  // another one.
  void Room(const std::string& key, float height, std::function<void(Engine::SceneObject&)> fill);

  // A tap on a title sorts by its column, and the other way round the next time. choose gets the key of a line that is
  // tapped. The order and the choice are in the state, which the menu keeps.
  struct Line {
    std::string Key;
    std::vector<std::string> Cells;
  };
  struct TableState {
    std::string Chosen;
    int Column = -1;
    std::vector<bool> IsAscending;
  };
  void Table(TableState& state, const std::vector<std::string>& titles, std::vector<Line> lines,
             std::function<void(const std::string&)> choose = nullptr);

  // One of each type.
  template <class State>
  State& Keep() {
    std::any& kept = _kept[typeid(State)];
    if (!kept.has_value()) kept = State();
    return *std::any_cast<State>(&kept);
  }

  const std::vector<DebugEntry>& Entries() const { return _entries; }

 private:
  Kept& _kept;
  std::vector<DebugEntry> _entries;
};

}  // namespace Zal
