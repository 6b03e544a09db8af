#include "features/friendly_battles/challenge_banner.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "engine/interface/label.h"
#include "events/settings_events.h"
#include "features/friendly_battles/friendly_battles.h"
#include "features/rewards/reward_collect_controller.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/player_badge.h"

namespace Zal {

namespace {

// Below the tabs of the page of friends, which he may want to see first.
constexpr float WIDTH = 1000, HEIGHT = 250, TOP = 300, GAP = 20, PICTURE = 210;
constexpr float TEXT_LEFT = PICTURE + 2 * GAP, TEXT_WIDTH = WIDTH - TEXT_LEFT - GAP;
constexpr float ANSWER_WIDTH = (TEXT_WIDTH - GAP) / 2, ANSWER_HEIGHT = 96;

bool MustWait() {
  const PopupManager& popups = PopupManager::Instance();
  const auto last = popups.GetLastPopupOpened();
  const auto popup = last ? last->Get<PopupExtension>() : nullptr;
  return (popup && popup->Stays) || popups.IsAnyPopupOpen(PopupTag::Lobby) ||
         RewardCollectController::Instance().IsCollecting() || !FriendlyBattles::CanLeave();
}

}  // namespace

void ChallengeBanner::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_face", _face);
  fields("_picture", _picture);
  fields("_challengerName", _challengerName);
  fields("_question", _question);
  fields("_acceptButton", _acceptButton);
  fields("_rejectButton", _rejectButton);
}

void ChallengeBanner::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("Error");  // over popups
  const float left = (1080 - WIDTH) / 2;
  PlaceFromTop(*_face, left, TOP, {WIDTH, HEIGHT});
  MakeSurface(*_face, Engine::Hex(0x24476B));
  _face->IsRaycastTarget = true;  // touches don't reach what is behind it
  const auto put = [this](Engine::Component& part, float x, float y, Engine::Vector2 size) {
    part.Owner().SetParent(&_face->Owner(), Engine::KeepPlace::Local);
    PlaceFromTop(part, x, y, size);
  };
  put(*_picture, GAP, GAP, {PICTURE, PICTURE});
  put(*_challengerName, TEXT_LEFT, GAP, {TEXT_WIDTH, 60});
  put(*_question, TEXT_LEFT, GAP + 62, {TEXT_WIDTH, 50});
  const float answers = HEIGHT - ANSWER_HEIGHT - GAP;
  put(*_acceptButton, TEXT_LEFT, answers, {ANSWER_WIDTH, ANSWER_HEIGHT});
  put(*_rejectButton, TEXT_LEFT + ANSWER_WIDTH + GAP, answers, {ANSWER_WIDTH, ANSWER_HEIGHT});
  StyleLabel(*_challengerName, 46, Engine::TextAlignment::Left);
  StyleLabel(*_question, 36, Engine::TextAlignment::Left);
  _face->Owner().SetActive(false);
}

void ChallengeBanner::OnCreated() {
  SetLabel(*_acceptButton, Localize("IDS_FRIENDLY_BATTLE_ACCEPT"));
  SetLabel(*_rejectButton, Localize("IDS_FRIENDLY_BATTLE_DECLINE"));
  _question->SetText(Localize("IDS_FRIENDLY_BATTLE_QUESTION"));
  _listeners.Add(_acceptButton->Clicked, [] { FriendlyBattles::Instance().Accept(); });
  _listeners.Add(_rejectButton->Clicked, [] { FriendlyBattles::Instance().Decline(); });
  _listeners.Add(FriendlyBattles::Instance().ReceivedChanged, this, &ChallengeBanner::Refresh);
  Refresh();
}

void ChallengeBanner::OnFrame() {
  if (FriendlyBattles::Instance().Received() && _face->Owner().IsActive() == MustWait()) Refresh();
}

void ChallengeBanner::Refresh() {
  const auto* const challenge = FriendlyBattles::Instance().Received();
  const bool isShown = challenge && !MustWait();
  if (isShown) {
    _challengerName->SetText(GamerIdProvider::GetPseudoFromGamerId(challenge->Friend.GamerId));
    ShowPlayerBadge(*_picture, challenge->Friend.IconId, challenge->Account);
    if (!_face->Owner().IsActive())
      AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Raid_Invite"));
  }
  _face->Owner().SetActive(isShown);
}

}  // namespace Zal
