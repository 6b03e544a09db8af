#include "features/raids/invites/lobby_invite_notification.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/label.h"
#include "features/raids/information/popup_raid_info.h"
#include "features/raids/information/raid_creatures.h"
#include "features/raids/muted/muted_players.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = LobbyInviteNotification::WIDTH, HEIGHT = LobbyInviteNotification::HEIGHT;
constexpr float GAP = 20, BUTTON = 84, MUTE_WIDTH = 170;
constexpr float BESIDE_BOSS = CreatureCard::WIDTH + 2 * GAP,
                TEXT_WIDTH = WIDTH - BESIDE_BOSS - BUTTON - MUTE_WIDTH - 3 * GAP;
constexpr float ANSWER_WIDTH = (WIDTH - BESIDE_BOSS - 2 * GAP) / 2, ANSWER_HEIGHT = 96;

Ptr<RaidData> RaidOf(const RaidInvite& invite) {
  return DataLink<RaidData>(invite.RaidDataId).GetNoWarning();
}

}  // namespace

void LobbyInviteNotification::Describe(Engine::Fields& fields) {
  fields("_size", _size, Engine::OnSameObject{});
  fields("_face", _face);
  fields("_boss", _boss);
  fields("_raidName", _raidName);
  fields("_inviterName", _inviterName);
  fields("_acceptButton", _acceptButton);
  fields("_rejectButton", _rejectButton);
  fields("_infoButton", _infoButton);
  fields("_muteButton", _muteButton);
}

void LobbyInviteNotification::ArrangeTemplate() {
  _size->PreferredWidth = WIDTH;
  Engine::RectOf(*_face).Stretch();
  MakeSurface(*_face, Engine::Hex(0x24476B));
  _face->IsRaycastTarget = true;  // touches don't reach the map behind it
  PlaceFromTop(*_boss, GAP, GAP, {CreatureCard::WIDTH, CreatureCard::HEIGHT});
  PlaceFromTop(*_raidName, BESIDE_BOSS, GAP, {TEXT_WIDTH, 70});
  StyleLabel(*_raidName, 46, Engine::TextAlignment::Left);
  StyleLabel(*_inviterName, 36, Engine::TextAlignment::Left);
  PlaceFromTop(*_infoButton, WIDTH - BUTTON - MUTE_WIDTH - 2 * GAP, GAP, {BUTTON, BUTTON});
  PlaceFromTop(*_muteButton, WIDTH - MUTE_WIDTH - GAP, GAP, {MUTE_WIDTH, BUTTON});
  PlacePart(*_acceptButton, {BESIDE_BOSS, GAP, ANSWER_WIDTH, ANSWER_HEIGHT});
  PlacePart(*_rejectButton, {BESIDE_BOSS + ANSWER_WIDTH + GAP, GAP, ANSWER_WIDTH, ANSWER_HEIGHT});
}

void LobbyInviteNotification::OnEnabled() {
  SetLabel(*_acceptButton, Localize("IDS_RAID_INVITE_ACCEPT"));
  SetLabel(*_rejectButton, Localize("IDS_RAID_INVITE_REFUSE"));
  _listeners.Add(_acceptButton->Clicked,
                 [this] { RaidInviteManager::Instance().AcceptInvitation(Ptr(_raidInvite)); });
  _listeners.Add(_rejectButton->Clicked, [this] {
    RaidInviteManager::Instance().RejectInvitation(Ptr(_raidInvite), RejectInviteReason::PlayerRefuse);
  });
  _listeners.Add(_infoButton->Clicked, [this] { PopupRaidInfo::OpenPopup(RaidOf(*_raidInvite)); });
  _listeners.Add(_muteButton->Clicked, [this] { OnMutePressed(); });
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Raid_Invite"));
}

void LobbyInviteNotification::SetInvite(const Ptr<RaidInvite>& invite) {
  _raidInvite = invite;
  const Ptr<RaidData> raid = RaidOf(*invite);
  const Ptr<Creature> boss = raid ? BossOf(*raid) : nullptr;
  _boss->Owner().SetActive(bool(boss));
  if (boss) _boss->ShowTheirCreature(boss);
  _raidName->SetText(boss ? Localize(boss->Data->LocalizedKeyName) : "");
  _inviterName->SetText(
      Localize("IDS_LOBBY_INVITE_SENDER", {GamerIdProvider::GetPseudoFromGamerId(invite->InviterGamerName)}));
  ShowMuted(MutedPlayers::Instance().IsPlayerMuted(invite->InviterAccountId));
}

void LobbyInviteNotification::ShowMuted(bool isMuted) {
  _size->PreferredHeight = isMuted ? MUTED_HEIGHT : HEIGHT;
  for (Engine::SceneObject* const part :
       {&_raidName->Owner(), &_acceptButton->Owner(), &_rejectButton->Owner(), &_infoButton->Owner()})
    part->SetActive(!isMuted);
  SetLabel(*_muteButton, Localize(isMuted ? "IDS_UNMUTE_PLAYER" : "IDS_MUTE_PLAYER"));
  if (!isMuted) return PlaceFromTop(*_inviterName, BESIDE_BOSS, GAP + 76, {WIDTH - BESIDE_BOSS - GAP, 60});
  _boss->Owner().SetActive(false);
  PlaceFromTop(*_inviterName, 2 * GAP, (MUTED_HEIGHT - 60) / 2, {WIDTH - MUTE_WIDTH - 4 * GAP, 60});
}

void LobbyInviteNotification::OnMutePressed() const {
  MutedPlayers& muted = MutedPlayers::Instance();
  const int64_t inviter = _raidInvite->InviterAccountId;
  if (muted.IsPlayerMuted(inviter)) {
    muted.TogglePlayerMute(inviter);
  } else {
    AskToMute();
  }
}

void LobbyInviteNotification::AskToMute() const {
  const std::string name = GamerIdProvider::GetPseudoFromGamerId(_raidInvite->InviterGamerName);
  const auto mute = [inviter = _raidInvite->InviterAccountId] {
    MutedPlayers& muted = MutedPlayers::Instance();
    if (!muted.IsPlayerMuted(inviter)) muted.TogglePlayerMute(inviter);
  };
  PopupConfirmation::Ask({.Title = "loc:IDS_RAID_INVITE_MUTE_TITLE",
                          .Message = Localize("IDS_RAID_INVITE_MUTE_BODY", {name}),
                          .Confirm = Always(mute),
                          .ConfirmText = "loc:IDS_MUTE_PLAYER",
                          .DenyText = "loc:IDS_CANCEL"});
}

}  // namespace Zal
