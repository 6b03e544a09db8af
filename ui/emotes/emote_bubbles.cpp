#include "ui/emotes/emote_bubbles.h"

#include "battle/match/match_controller.h"
#include "core/tween/animate.h"
#include "core/util/localize.h"
#include "engine/scene/world.h"
#include "events/emote_events.h"
#include "social/gamer_id_provider.h"
#include "ui/battle/parts/battle_parts.h"
#include "ui/battle/parts/shown_players.h"
#include "ui/widgets/previews/moving_emote.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr float SECONDS_TO_READ = 3, SECONDS_TO_COME = 0.25f;

Colour ColourOf(int64_t ownerId) {
  return MatchController::Instance().EmoteIsInMyTeam(ownerId) ? Hex(0xE4F6DC) : Hex(0xFBE3DF);
}

}  // namespace

// --- A bubble

void EmoteBase::Describe(Engine::Fields& fields) {
  fields("_group", _group, Engine::OnSameObject{});
  fields("_face", _face);
  fields("_playerIcon", _playerIcon);
  fields("_playerName", _playerName);
}

void EmoteBase::ArrangeTemplate() {
  PutPart(Owner(), {}, {WIDTH, HEIGHT});
  LeaveToGroup(Owner());
  Owner().Get<Engine::LayoutElement>()->IgnoresLayout = false;
  PlaceSurface(*_face, {}, {WIDTH, HEIGHT}, Colour());
  PlaceLabel(*_playerName, {0, (HEIGHT - NAME_HEIGHT) / 2 - 4}, {WIDTH - 30, NAME_HEIGHT}, 28);
  _playerName->Colour = Hex(0x3A4A60);
  constexpr float ICON = 54;
  PutPart(_playerIcon->Owner(), {(ICON - WIDTH) / 2 + 8, (HEIGHT - ICON) / 2 - 8}, {ICON, ICON});
  _group->BlocksRaycasts = false;
}

void EmoteBase::Appear(int64_t ownerId, const Colour& colour) {
  _ownerId = ownerId;
  const auto account = MatchController::Instance().GetMatchAccount(ownerId);
  _playerName->SetText(GamerIdProvider::GetPseudoFromGamerId(account ? account->PlayerProfileName : ""));
  _playerIcon->Owner().SetActive(account && ShowOwnPictureOf(*account, *_playerIcon));
  MakeSurface(*_face, colour);
  // The next one can be said when this one has been heard.
  if (IsMine()) EventDelegate::FireSetEmoteDisplayButtonInteractableEvent(false);
  Start(ShowAndGo());
}

Engine::Routine EmoteBase::ShowAndGo() {
  const std::function<void(float)> grow = [this](float progress) {
    Owner().LocalScale = Engine::Vector3{1, 1, 1} * progress;
  };
  const std::function<void(float)> fade = [this](float progress) { _group->Alpha = 1 - progress; };
  co_await Animate(SECONDS_TO_COME, Easing::BackEaseOut, grow);
  co_await Engine::Seconds(SECONDS_TO_READ);
  co_await Animate(SECONDS_TO_COME, Easing::Linear, fade);
  ForceRemove();
}

bool EmoteBase::IsMine() const { return _ownerId == MatchController::Instance().MyAccountId; }

void EmoteBase::ForceRemove() {
  if (IsMine()) EventDelegate::FireSetEmoteDisplayButtonInteractableEvent(true);
  EventDelegate::FireEmoteAnimEndedEvent(IsMine(), _ownerId);
  GetWorld().Destroy(Owner());
}

// --- Its kinds

void ImageEmote::Describe(Engine::Fields& fields) {
  EmoteBase::Describe(fields);
  fields("_picture", _picture);
}

void ImageEmote::ArrangeTemplate() {
  EmoteBase::ArrangeTemplate();
  PutPart(_picture->Owner(), {0, -NAME_HEIGHT / 2}, {116, 116});
}

void ImageEmote::SetEmote(int64_t ownerId, const EmoteData& emote) {
  ShowMovingEmote(*_picture, emote);
  Appear(ownerId, ColourOf(ownerId));
  PlayEmoteSound(*this, emote.EmoteSfx);
}

void MessageEmote::Describe(Engine::Fields& fields) {
  EmoteBase::Describe(fields);
  fields("_emoteText", _emoteText);
}

void MessageEmote::ArrangeTemplate() {
  EmoteBase::ArrangeTemplate();
  PlaceLabel(*_emoteText, {0, -NAME_HEIGHT / 2}, {WIDTH - 40, HEIGHT - NAME_HEIGHT - 16}, 40);
  _emoteText->Wraps = true;
  _emoteText->Colour = Hex(0x1B2636);
}

void MessageEmote::SetEmote(int64_t ownerId, const EmoteData& emote) {
  const std::string& text = emote.LocalizedKeyNameOverride;
  Say(Localize(text.empty() ? emote.LocalizedKeyName : text));
  const bool hasOwnColour = emote.EmoteColorOverride != Colour{0, 0, 0, 0};
  Appear(ownerId, hasOwnColour ? emote.EmoteColorOverride : ColourOf(ownerId));
  PlayEmoteSound(*this, emote.EmoteSfx);
}

void BattleSystemMessageBubble::SetupMessageBubble(int64_t ownerId, const std::string& message) {
  Say("<size=75%>" + message);
  Appear(ownerId, Hex(0xFFF0C2));
}

// --- The bubbles of one side

void BubbleColumn::ArrangeTemplate() {
  _column->Spacing = 12;
  _column->ChildAlignment = Engine::TextAlignment::Top;
}

// The oldest one goes at once if it is the same player's, else it ends in its time.
void BubbleColumn::MakeRoom(int64_t ownerId, size_t most) {
  std::erase_if(_shown, [](const auto& bubble) { return !bubble; });
  if (_shown.size() < most) return;
  const Engine::Ref<EmoteBase> oldest = _shown.front();
  _shown.pop_front();
  if (oldest->OwnerId() == ownerId) oldest->ForceRemove();
}

}  // namespace Zal
