#include "ui/emotes/emote_tray.h"

#include "battle/match/match_controller.h"
#include "commands/account/emote_deck.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "engine/files/preferences.h"
#include "engine/interface/label.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/world.h"
#include "events/battle_choice_events.h"
#include "events/emote_events.h"
#include "session/player/player_save.h"
#include "ui/battle/parts/battle_parts.h"

namespace Zal {

using namespace BattleParts;

namespace {

constexpr size_t PICTURES = 8, WORDS = 6, PICTURES_IN_ROW = 4, WORDS_IN_ROW = 2;
constexpr Colour USUAL = Hex(0xE9F1FA);

Engine::Preferences& Preferences() { return Engine::World::Current().Get<Engine::Preferences>(); }
std::string MuteKey() {
  return EmoteTrayBattleDisplay::MUTE_PREFS + std::to_string(MatchController::Instance().MyAccountId);
}

}  // namespace

// --- One emote

void EmoteTraySlot::Describe(Engine::Fields& fields) {
  fields("_face", _face, Engine::OnSameObject{});
  fields("_emoteButton", _emoteButton, Engine::OnSameObject{});
  fields("_group", _group, Engine::OnSameObject{});
  fields("_emoteImage", _emoteImage);
  fields("_emoteText", _emoteText);
  fields("_cooldownFill", _cooldownFill);
}

void EmoteTraySlot::ArrangeTemplate() {
  MakeSurface(*_face, USUAL);
  _face->IsRaycastTarget = true;
  _emoteImage->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
}

void EmoteTraySlot::Place(Engine::Vector2 place, Engine::Vector2 size) {
  PutPart(Owner(), place, size);
  PutPart(_emoteImage->Owner(), {}, {120, 120});
  PlaceLabel(*_emoteText, {}, size - Engine::Vector2{24, 12}, 36);
  _emoteText->Colour = Hex(0x1B2636);
  PlaceSurface(*_cooldownFill, {}, size, Hex(0x0D1B2E, 0.6f));
}

void EmoteTraySlot::OnEnabled() {
  _cooldownFill->Owner().SetActive(false);
  _listeners.Add(_emoteButton->Clicked, [this] { Send(); });
  _listeners.Add(EventDelegate::SetEmoteSlotInteractableEvent,
                 [this](bool isInteractable) { _emoteButton->SetInteractable(isInteractable); });
  _listeners.Add(EventDelegate::SetEmoteOnCooldownEvent, [this](float share) {
    _cooldownFill->Owner().SetActive(share > 0);
    _cooldownFill->Owner().LocalScale = {share, 1, 1};
  });
}

void EmoteTraySlot::AssignEmote(const Engine::Ptr<EmoteData>& emote) {
  _emote = emote;
  Owner().SetActive(bool(emote));
  if (!emote) return;
  const bool isPicture = emote->TypeEmote == TypeEmote::Image;
  _emoteImage->Owner().SetActive(isPicture);
  _emoteText->Owner().SetActive(!isPicture);
  const bool hasOwnColour = emote->EmoteColorOverride != Engine::Colour{0, 0, 0, 0};
  MakeSurface(*_face, hasOwnColour ? emote->EmoteColorOverride : USUAL);
  _face->IsRaycastTarget = true;  // surfaces are none
  if (!isPicture) return _emoteText->SetText(Localize(emote->LocalizedKeyName));
  if (const auto texture = emote->Texture.GetNoWarning())
    _emoteImage->LoadEmoteTextureFromBundle(*texture, *emote);
}

void EmoteTraySlot::Send() const {
  EventDelegate::FireSendBattleEmoteEvent(_emote->Id, _emote->TypeEmote);
  EventDelegate::FireHideEmoteTrayEvent();
}

// --- All of them

void EmoteTrayContainer::Describe(Engine::Fields& fields) {
  fields("_ground", _ground);
  fields("_pictures", _pictures, Engine::Count{PICTURES});
  fields("_words", _words, Engine::Count{WORDS});
}

void EmoteTrayContainer::ArrangeTemplate() {
  constexpr float MARGIN = 30, GAP = 16, SIDE = 150, WORD_HEIGHT = 84;
  PutPart(Owner(), {}, {WIDTH, HEIGHT});
  PlaceSurface(*_ground, {}, {WIDTH, HEIGHT}, Hex(0x22344C));
  _ground->IsRaycastTarget = true;
  const auto placeAll = [](const auto& slots, size_t inRow, float top, float height) {
    const float width = (WIDTH - 2 * MARGIN - GAP * float(inRow - 1)) / float(inRow);
    for (size_t i = 0; i < slots.size(); i++) {
      const float column = float(i % inRow), row = float(i / inRow);
      slots[i]->Place({MARGIN + width / 2 + column * (width + GAP) - WIDTH / 2,
                       HEIGHT / 2 - top - height / 2 - row * (height + GAP)},
                      {width, height});
    }
  };
  placeAll(_pictures, PICTURES_IN_ROW, MARGIN, SIDE);
  placeAll(_words, WORDS_IN_ROW, MARGIN + 2 * (SIDE + GAP), WORD_HEIGHT);
}

void EmoteTrayContainer::SetShown(bool isShown) {
  Owner().SetActive(isShown);
  EventDelegate::FireEmoteTrayVisibilityChangedEvent(isShown);
}

void EmoteTrayContainer::OnFirstFrame() {
  const std::vector<std::string>& deck = PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList;
  for (size_t i = 0; i < _pictures.size(); i++)
    _pictures[i]->AssignEmote(i < deck.size() ? DataLink<EmoteData>(deck[i]).GetNoWarning() : nullptr);
  const GameMode mode = MatchController::Instance().Settings.GameMode;
  const bool isRaid = mode == GameMode::Raid || mode == GameMode::TourRaid;
  const auto tray =
      DataLink<EmoteTrayData>(isRaid ? RAID_EMOTE_TRAY_GUID : DEFAULT_EMOTE_TRAY_GUID).GetNoWarning();
  if (!tray) LogWrapper::LogError("Couldn't find default emote tray in data");
  for (size_t i = 0; i < _words.size(); i++) {
    const bool isThere = tray && i < tray->EmoteTextSlots.size();
    _words[i]->AssignEmote(isThere ? tray->EmoteTextSlots[i].GetNoWarning() : nullptr);
  }
}

// --- The tray and its buttons

void EmoteTrayBattleDisplay::Describe(Engine::Fields& fields) {
  fields("_hidePanel", _hidePanel, Engine::OnSameObject{});
  fields("_hideTrigger", _hideTrigger, Engine::OnSameObject{});
  fields("_emoteDisplayButton", _emoteDisplayButton);
  fields("_emoteTray", _emoteTray);
  fields("_emoteMuteButton", _emoteMuteButton);
  fields("_chatIcon", _chatIcon);
}

void EmoteTrayBattleDisplay::ArrangeTemplate() {
  GatherOverScreen(*this);
  _hidePanel->SetAlpha(0);
  _hidePanel->IsRaycastTarget = false;
  PutAt(ABOVE_CHOICES);
  _chatIcon->Owner().SetParent(&_emoteDisplayButton->Owner(), Engine::KeepPlace::Local);
  PutPart(_chatIcon->Owner(), {}, {70, 70});
  _chatIcon->IsRaycastTarget = false;
}

void EmoteTrayBattleDisplay::PutAt(float height) {
  constexpr float MUTE_WIDTH = 230;
  Place(*_emoteDisplayButton, {1, 0}, {-80, height}, {SIDE, SIDE});
  const float middle = TopOfTray(height) - EmoteTrayContainer::HEIGHT / 2;
  Place(*_emoteTray, {0.5f, 0}, {0, middle}, {EmoteTrayContainer::WIDTH, EmoteTrayContainer::HEIGHT});
  Place(*_emoteMuteButton, {1, 0}, {-100 - SIDE / 2 - MUTE_WIDTH / 2, height}, {MUTE_WIDTH, SIDE});
}

void EmoteTrayBattleDisplay::OnEnabled() {
  using namespace EventDelegate;
  _isEmoteMuted = Preferences().GetInteger(MuteKey()) != 0;
  _emoteDisplayButton->Owner().SetActive(false);
  _emoteMuteButton->Owner().SetActive(false);
  _listeners.Add(_hideTrigger->On(Engine::PointerEventKind::Click),
                 [this](const Engine::PointerEvent&) { SetTrayShown(false); });
  _listeners.Add(_emoteDisplayButton->Clicked, [this] { SetTrayShown(!_emoteTray->Owner().IsActive()); });
  _listeners.Add(_emoteMuteButton->Clicked, [this] { SetMuted(!_isEmoteMuted); });
  _listeners.Add(HideEmoteTrayEvent, [this] { SetTrayShown(false); });
  _listeners.Add(FirstEmoteSentEvent, [this] { _firstEmoteSent = true; });
  _listeners.Add(SetEmoteDisplayButtonActiveEvent, [this](bool isActive) {
    if (_firstEmoteSent) _isOffered = isActive;
    ShowButton();
    if (!isActive) SetTrayShown(false);
  });
  _listeners.Add(AbilitySlotHoldEvent, [this](const Engine::Ref<Unit>&, int32_t) {
    _isAbilityHeld = true;
    ShowButton();
  });
  _listeners.Add(AbilitySlotReleasedEvent, [this] {
    _isAbilityHeld = false;
    ShowButton();
  });
  _listeners.Add(SetEmoteDisplayButtonInteractableEvent,
                 [this](bool isInteractable) { _emoteDisplayButton->SetInteractable(isInteractable); });
  _listeners.Add(BattleEmoteRateLimitEvent, [this](bool isLimited) {
    _isRateLimited = isLimited;
    Refresh();
  });
}

void EmoteTrayBattleDisplay::OnDisabled() { _open = {}; }

void EmoteTrayBattleDisplay::OnFirstFrame() {
  EventDelegate::FireEmoteMuteChangedEvent(_isEmoteMuted);
  SetTrayShown(false);
  Refresh();
}

void EmoteTrayBattleDisplay::ShowButton() {
  _emoteDisplayButton->Owner().SetActive(_isOffered && !_isAbilityHeld);
}

void EmoteTrayBattleDisplay::SetTrayShown(bool isShown) {
  _emoteTray->SetShown(isShown);
  _emoteMuteButton->Owner().SetActive(isShown);
  _hidePanel->IsRaycastTarget = isShown;
  _open = isShown ? OpenPanel([this] { SetTrayShown(false); }) : OpenPanel();
  if (isShown) Refresh();
}

void EmoteTrayBattleDisplay::SetMuted(bool isMuted) {
  _isEmoteMuted = isMuted;
  Preferences().SetInteger(MuteKey(), isMuted);
  EventDelegate::FireEmoteMuteChangedEvent(isMuted);
  Refresh();
}

void EmoteTrayBattleDisplay::Refresh() {
  EventDelegate::FireSetEmoteSlotInteractableEvent(!_isEmoteMuted && !_isRateLimited);
  _chatIcon->Sprite = Engine::New<Engine::Sprite>(_isEmoteMuted ? "Icon_Chat_Silenced" : "Icon_Chat");
  SetLabel(*_emoteMuteButton, Localize(_isEmoteMuted ? "IDS_EMOTES_UNMUTE" : "IDS_EMOTES_MUTE"));
}

}  // namespace Zal
