// What a card of the collection does while a team is edited. Cards of the team are chosen first; then a card
// of the collection takes the chosen one's place. While the team has room, it also joins without that. All
// cards follow by the events of the swap (events/collection_events.h); whoever holds the team makes the swap.
#pragma once
#include "creatures/cards/roster_global_state.h"
#include "engine/scene/component.h"

namespace Zal {

class SwapIconController;

class SwapIconStateBase : public Engine::Component {
 public:
  virtual void Enter() = 0;
  virtual void Exit() = 0;
  // For a card that comes into view after a species of the team was chosen; none when none is.
  virtual void RefreshHighlight(const Engine::Ptr<CreatureStaticData>& /*highlighted*/) {}
};

// The card's creature is in the team.
class TeamSwapIconState : public SwapIconStateBase {
 public:
  void Describe(Engine::Fields& fields) override { fields("_owner", _owner, Engine::OnSameObject{}); }
  void Enter() override;
  void Exit() override;
  void RefreshHighlight(const Engine::Ptr<CreatureStaticData>& highlighted) override;

 private:
  void OnCancelSwap();
  void Release();

  Engine::Ref<SwapIconController> _owner;
  bool _isHighlighted = false;
};

// It isn't.
class CollectionSwapIconState : public SwapIconStateBase {
 public:
  void Describe(Engine::Fields& fields) override { fields("_owner", _owner, Engine::OnSameObject{}); }
  void Enter() override;
  void Exit() override;
  void RefreshHighlight(const Engine::Ptr<CreatureStaticData>& highlighted) override;

 private:
  void OnHighlight(bool isAnyHighlighted);
  void Swap();

  Engine::Ref<SwapIconController> _owner;
};

class SwapIconController : public Engine::Component {
 public:
  static constexpr float FadeAmount = 0.4f;

  void Describe(Engine::Fields& fields) override;

  // Begins anew when the card shows another creature by now.
  void OnEnterEditMode();
  // Does nothing the second time.
  void OnExitEditMode();
  void RefreshHighlight(const Engine::Ptr<CreatureStaticData>& highlighted);
  // After the card's creature left the team, or joined it.
  void SwapToCollection();
  void SwapToTeam();
  bool IsInEditMode = false;
  static bool HasTeamRoom();

  // --- For the states
  CreatureIconRosterController& Card() const;
  void SetFade(float amount);
  void ScaleUp();
  void ScaleDown();
  // Makes this all that a tap on the card does.
  void BindTap(std::function<void()> action);

 private:
  void EnterState(const Engine::Ref<SwapIconStateBase>& state);

  Engine::Ref<TeamSwapIconState> _teamState;
  Engine::Ref<CollectionSwapIconState> _collectionState;
  Engine::Ref<SwapIconStateBase> _currentIconSwapState;
  float _minScale = 1, _maxScale = 1.1f;
};

}  // namespace Zal
