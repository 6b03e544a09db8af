// The bookmarks that players pin on creatures to find them again. What is chosen counts at once; the server hears of it
// a little later, with everything else that was chosen meanwhile.
#pragma once
#include "commands/creatures/creature.h"
#include "core/singleton/component_singleton.h"
#include "data/records/creatures/creature_bookmark.h"
#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/shell/open_panel.h"

namespace Zal {

// Gathers the player's changes, and sends them until the server has confirmed them. There once, and in every scene.
class CreatureBookmarkController : public ComponentSingleton<CreatureBookmarkController> {
 public:
  static constexpr float REQUEST_SEND_COOLDOWN = 15;

  // Bookmarks count from 1; 0 is none. What is marked in a battle may not be discovered yet, and is sent when the
  // battle is over, or when the player leaves.
  enum class When { Soon, AfterBattle };
  void AddToRequestList(const CreatureStaticData& species, int32_t bookmark, When when = When::Soon);
  void UpdateBookmarkAtBattleEnd() { SendAll(); }

 private:
  void OnCreated() override;
  void OnDisabled() override { SendAll(); }
  void OnFrame() override;
  void OnPauseChanged(bool isPaused) override {
    if (isPaused) SendAll();
  }

  void Send();
  void SendAll();
  void OnAnswered(const CreatureBookmarks& confirmed);

  CreatureBookmarks _requests, _requestsInBattle;  // by species
  CreatureBookmarks _underWay;                     // what the last request says, until it is answered
  float _timer = 0;
};

// The bookmark of a species, and a list to choose another one from.
class BookmarkVisualManager : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  using When = CreatureBookmarkController::When;
  // In a battle, also a creature that the player hasn't met before can be marked.
  void Initialize(const Ptr<CreatureStaticData>& species, When when = When::Soon);

 private:
  void OnEnabled() override;
  void OnDisabled() override { _open = {}; }
  void AddOption();
  void Choose(int32_t index);
  void ToggleOptions();
  void Refresh();
  bool CanMark() const;

  Engine::Ref<Engine::Button> _bookmarkButton;
  Engine::Ref<Engine::Image> _bookmarkIcon;
  std::vector<Engine::Ref<Engine::Button>> _options;  // one, and copies of it for the other kinds
  Ptr<CreatureStaticData> _creature;
  When _when = When::Soon;
  bool _isChoosing = false;
  OpenPanel _open;  // while he chooses
};

}  // namespace Zal
