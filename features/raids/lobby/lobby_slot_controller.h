// A place of a lobby: who has taken it, and which creature he brings. His name leads to his profile. The player chooses
// his own here; the lobby's owner fills free places, and can send others away.
#pragma once
#include "commands/raids/lobby_data.h"
#include "creatures/picker/creature_slot.h"
#include "ui/widgets/hold_event_trigger.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class LobbyController;

class LobbySlotController : public Engine::Component {
 public:
  static constexpr float WIDTH = CreatureCard::WIDTH, HEIGHT = CreatureCard::HEIGHT + 130;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetLobby(LobbyController& lobby);
  // None for a free place.
  void Refresh(const Ptr<LobbyPlayer>& player, int64_t ownerId, bool isMatchmakingOn);

 private:
  void OnEnabled() override;

  void ShowFree(bool isMyLobby, bool isMatchmakingOn);
  void ShowCreature(bool isMine);
  void OnTapped();
  void OpenHisProfile();
  void OnAddDino();

  Engine::Ref<CreatureSlot> _dinoCard;
  Engine::Ref<PreviewImageLoader> _gamerIcon;
  Engine::Ref<Engine::Text> _gamerName;
  Engine::Ref<Engine::Image> _gamerArea;  // takes the touches; what is called a plate would take none
  Engine::Ref<HoldEventTrigger> _gamerTouch;
  Engine::Ref<Engine::Button> _kickButton;
  Engine::Ref<LobbyController> _lobbyController;
  Ptr<LobbyPlayer> _player;
};

}  // namespace Zal
