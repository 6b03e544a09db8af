// The sections of the creature's sheet that lead to its tracks: what the next step brings, and whether it can be bought.
#pragma once
#include "creatures/growth/growth_cell.h"
#include "creatures/sheet/parts/sheet_sections.h"

namespace Zal {

class TrackSection : public SheetSection {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  bool Refresh(const CharacterSheetModel& sheet) override;

 protected:
  struct View {
    std::string Title, State;
    std::optional<GrowthReward> Reward;
    bool CanBuy = false;
  };

  void OnEnabled() override;

  // None for a creature without such a track, or before it opens.
  virtual std::optional<View> ViewOf(const Creature& creature) const = 0;
  // The creature has grown while the player looked on.
  virtual void OnGrown(const Creature& /*creature*/, const View& /*view*/, bool /*couldBuy*/) {}
  // It was made just now.
  virtual void OnMade(const Creature& /*creature*/) {}
  virtual void OpenTrack() = 0;
  // The explanation comes first, once.
  virtual void OpenFirst() = 0;

  // Once all sections are brought up to date.
  void OnceShown(std::function<void()> action) { _onceShown = std::move(action); }

  Engine::Ref<Engine::Text> _stateText;

 private:
  void OnFrame() override;

  Engine::Ref<Engine::Text> _title;
  Engine::Ref<GrowthCell> _reward;
  Engine::Ref<Engine::Button> _trackButton;
  Engine::Ref<Engine::Image> _trackBadge;
  Ptr<CreatureStaticData> _species;
  int32_t _level = 0;
  bool _couldBuy = false;
  std::function<void()> _onceShown;
};

class CharacterSheetMilestone : public TrackSection {
 protected:
  void OnEnabled() override;
  std::optional<View> ViewOf(const Creature& creature) const override;
  void OnGrown(const Creature& creature, const View& view, bool couldBuy) override;
  void OnMade(const Creature& creature) override;
  void OpenTrack() override;
  void OpenFirst() override;

 private:
  void OpenTrackIfFree();

  // Shown first in the track; none for the next one to buy.
  std::optional<int32_t> _openMilestonePopupIndex;
  bool _waitsForPlayer = false;  // he looks at his own new level
};

class CharacterSheetPrestige : public TrackSection {
 protected:
  std::optional<View> ViewOf(const Creature& creature) const override;
  void OnGrown(const Creature& creature, const View& view, bool couldBuy) override;
  void OnMade(const Creature& creature) override;
  void OpenTrack() override;
  void OpenFirst() override;
};

}  // namespace Zal
