// Lets the player choose the kind of his next battle: for the season, or a brawl while one runs. EventDelegate::
// BattleModeDropdownActiveEntryChangedEvent tells which.
#pragma once
#include "data/records/battles/game_mode.h"
#include "engine/interface/dropdown.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class BattleModeDropdownEntry : public Engine::Object {
 public:
  BattleModeDropdownEntry(Zal::GameMode mode, std::string text) : GameMode(mode), ModeText(std::move(text)) {}

  const Zal::GameMode GameMode;
  const std::string ModeText;  // a localisation key
};

class BattleModeDropdownController : public Engine::Component {
 public:
  using Entry = Engine::Ptr<BattleModeDropdownEntry>;

  void Describe(Engine::Fields& fields) override;

  // None until this is first enabled.
  const Entry& ActiveDropdownEntry() const { return _activeDropdownEntry; }
  bool IsBrawlSelected() const;
  // The first mode when this one isn't offered.
  void SetMode(GameMode gameMode);

 private:
  void OnEnabled() override;
  void OnDisabled() override { _openList = {}; }
  void PopulateEntries();
  void SetActiveDropdownEntry(const Entry& entry);

  Engine::Ref<Engine::Dropdown> _dropdown;
  std::vector<Entry> _dropdownEntryList;
  Entry _activeDropdownEntry;
  OpenPanel _openList;
};

}  // namespace Zal
