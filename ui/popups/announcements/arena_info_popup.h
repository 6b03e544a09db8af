// Explains the rules of the arenas, a panel for each one that the running game has. Battle screens open it by
// ArenaInfoPopUpTrigger, which knows what the player has been told already.
#pragma once
#include "core/params/parameter_key.h"
#include "engine/interface/image.h"
#include "ui/widgets/multi_panel_controller.h"

namespace Zal {

enum class ArenaInfoPanelType : int32_t { Floors, LevelCaps, EliteArena, FirstPanel };

class ArenaInfoPopUpPanel : public Engine::Component {
 public:
  explicit ArenaInfoPopUpPanel(ArenaInfoPanelType type) : PanelType(type) {}
  void Describe(Fields& fields) override;

  const ArenaInfoPanelType PanelType;

 private:
  void OnCreated() override;

  Ref<Text> _title;
  Ref<Engine::Image> _arena;
  Ref<Text> _description;
};

class ArenaInfoPopUpController : public MultiPanelController {
 public:
  static constexpr std::string_view POPUP_ID = "ArenaInfo_InfoPopup";
  static constexpr Key<ArenaInfoPanelType> ARENA_INFO_PANEL_TYPE = "InfoPanelType";

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
};

struct ArenaInfoPopUpTrigger {
  // --- When the player comes to the arenas. Each tells him once what matters to him.
  static void OpenInfoPopUpFirstTime();
  static void OpenEliteArenaPanelFirstTime();
  // --- When he asks
  static void OpenLevelCapPanel();
  static void OpenEliteArenaPanel();
  static void OpenFloorPanel();
  static void OpenPopup(ArenaInfoPanelType panelType, const Popup::Action& onPopupShown = nullptr);

  // --- What the running game has
  static bool IsOnePanelEnabled() { return FloorsEnabled() || EliteArenaEnabled() || LevelCapsEnabled(); }
  static bool FloorsEnabled();
  static bool LevelCapsEnabled();
  static bool EliteArenaEnabled();  // there is one while a season runs
  // Whoever has the seasons says so.
  static inline std::function<bool()> IsEliteArenaOpen;
  // The largest number without such an arena.
  static int32_t GetLowestArenaWithFloorTypeId();
  static bool PlayerUnlockedFirstFlooredArena();
  // The player's team has a creature above the level that counts in his arena.
  static bool IsTeamCapped();
  static bool LevelCapPanelWasNeverOpened();
};

}  // namespace Zal
