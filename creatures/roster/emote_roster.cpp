#include "creatures/roster/emote_roster.h"

#include <algorithm>

#include "base/values/text.h"
#include "commands/account/emote_deck.h"
#include "commands/framework/ask.h"
#include "content/audio/audio_manager.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "engine/rendering/sprite.h"
#include "events/emote_events.h"
#include "session/player/player_save.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/previews/moving_emote.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Look = EmoteIconRosterController::Look;

// --- One emote

void EmoteIconRosterController::Describe(Engine::Fields& fields) {
  fields("_bubble", _bubble, Engine::OnSameObject{});
  fields("_button", Button, Engine::OnSameObject{});
  fields("_group", _group, Engine::OnSameObject{});
  fields("_picture", _picture);
  fields("_highlight", _highlight);
}

void EmoteIconRosterController::ArrangeTemplate() {
  constexpr float MARGIN = 70;
  Owner().Add<Engine::LayoutElement>().Prefer({SIDE, SIDE});
  PlacePart(*_picture, {MARGIN, MARGIN, SIDE - 2 * MARGIN, SIDE - 2 * MARGIN});
  PlacePart(*_highlight, {0, 0, SIDE, SIDE});
  MakeSurface(*_bubble, Engine::Hex(0xE9F1FA));
  _bubble->IsRaycastTarget = true;
  _picture->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
}

void EmoteIconRosterController::Show(const Engine::Ptr<EmoteData>& emote, Look look) {
  _moving.Stop();
  _emote = emote;
  ShowPicture(look);
  const bool isOwned = look != Look::Unknown && look != Look::Seen;
  _bubble->Colour = isOwned ? Engine::Hex(0xE9F1FA) : Engine::Hex(0x45566E);
  _group->Alpha = look == Look::Empty ? 0.2f : look == Look::Faded ? 0.4f : 1;
  _highlight->Owner().SetActive(look == Look::Highlighted);
}

void EmoteIconRosterController::ShowPicture(Look look) {
  _picture->Owner().SetActive(look != Look::Empty);
  if (look == Look::Empty) return;
  const auto sheet = _emote->Texture.GetNoWarning();
  if (look == Look::Unknown || !sheet) return _picture->ShowStandIn("question");
  _picture->LoadEmoteTextureFromBundle(*sheet, *_emote);
}

void EmoteIconRosterController::Move() {
  if (!_moving.IsRunning()) _moving = Start(MoveAWhile());
}

Engine::Routine EmoteIconRosterController::MoveAWhile() {
  constexpr float LOOPS = 2;
  const auto image = _picture->Owner().Get<Engine::Image>();
  const auto still = image->Sprite;
  const float frames = LOOPS * float(_emote->FrameCount) / std::max(_emote->TimeScale, 0.01f);
  MoveEmote(*_picture, *_emote);
  for (int i = 0; i < int(frames); i++) co_await Engine::NextFrame();
  StopEmote(_picture->Owner());
  image->Sprite = still;
}

// --- All of them

void EmoteRosterSectionController::Describe(Engine::Fields& fields) {
  fields("_emotes", _emotes);
  fields("_editButton", _editButton);
  fields("_doneButton", _doneButton);
  fields("_collectionTracker", _collectionTracker);
}

void EmoteRosterSectionController::ArrangeTemplate() {
  constexpr float ROW = 84, MARGIN = 28, WIDTH = 300;
  auto& ground = Owner().Add<Engine::Image>();
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
  PlaceFromTop(*_collectionTracker, MARGIN, 0, {WIDTH, ROW});
  PlaceFromTop(*_editButton, 1080 - MARGIN - WIDTH, 0, {WIDTH, ROW});
  PlaceFromTop(*_doneButton, 1080 - MARGIN - WIDTH, 0, {WIDTH, ROW});
  StyleLabel(*_collectionTracker, 34, Engine::TextAlignment::Left);
  _emotes->MakeRoots(SectionCount);
  _emotes->UseCells<EmoteIconRosterController>();
  for (int32_t i = 0; i < SectionCount; i++) _emotes->Title(i).FontSize = 44;
  FillBelow(*_emotes, ROW + 16);
}

void EmoteRosterSectionController::OnEnabled() {
  SetLabel(*_editButton, Localize("IDS_EMOTES_EDIT"));
  SetLabel(*_doneButton, Localize("IDS_DONE"));
  _listeners.Add(_emotes->IndexVisibilityChanged, this, &EmoteRosterSectionController::ShowIcon);
  _listeners.Add(_editButton->Clicked, [this] { SetEditing(true); });
  _listeners.Add(_doneButton->Clicked, [this] { SetEditing(false); });
  _listeners.Add(EventDelegate::ReloadEmoteRoster, this, &EmoteRosterSectionController::Reload);
  Reload();
}

void EmoteRosterSectionController::OnDisabled() { SetEditing(false); }

void EmoteRosterSectionController::Reload() {
  const PlayerSave& player = PlayerSave::Instance();
  const std::vector<std::string>& deck = PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList;
  const auto placeInDeck = [&deck](const Emote& emote) {
    return std::ranges::find(deck, emote->Id) - deck.begin();
  };
  for (auto& list : _lists) list.clear();
  for (const Emote& emote : DataManager::Instance().GetValidImageEmotes()) {
    const bool isOwned = player.CollectibleSave.IsCollectibleOwned(emote->Id);
    const bool isInDeck = placeInDeck(emote) < std::ssize(deck);
    _lists[isOwned && isInDeck ? Deck : isOwned ? Collection : NotCollected].push_back(emote);
  }
  std::ranges::sort(_lists[Deck], {}, placeInDeck);
  for (const Section section : {Collection, NotCollected}) {
    std::ranges::stable_sort(_lists[section], {}, [](const Emote& emote) { return emote->SortingPriority; });
  }
  std::ranges::stable_partition(_lists[NotCollected], [&player](const Emote& emote) {
    return !player.CollectibleSave.IsUnseenEmote(emote->Id);
  });
  ShowSections();
}

void EmoteRosterSectionController::ShowSections() {
  constexpr const char* TITLES[] = {"IDS_EMOTES_DECK", "IDS_ROSTER_COLLECTION", "IDS_ROSTER_NOT_COLLECTED"};
  for (int32_t i = 0; i < SectionCount; i++) {
    const auto count = static_cast<int32_t>(_lists[static_cast<size_t>(i)].size());
    const bool isShown = i == Deck || (count > 0 && (!_isEditing || i != NotCollected));
    _emotes->SetTitle(i, isShown ? Localize(TITLES[i]) : "");
    const int32_t places = i == Deck ? std::max(count, int32_t(MAX_EMOTE_PER_DECK)) : count;
    _emotes->SetCount(i, isShown ? places : 0);
  }
  _emotes->UpdateVisibility(true);
  const size_t owned = _lists[Deck].size() + _lists[Collection].size();
  _collectionTracker->SetText(Orvex::Format("{0}/{1}", owned, owned + _lists[NotCollected].size()));
  _editButton->Owner().SetActive(!_isEditing && !_lists[Collection].empty());
  _doneButton->Owner().SetActive(_isEditing);
}

Look EmoteRosterSectionController::LookOf(int32_t section, const Emote& emote) const {
  if (section == NotCollected) {
    return PlayerSave::Instance().CollectibleSave.IsUnseenEmote(emote->Id) ? Look::Unknown : Look::Seen;
  }
  if (!_isEditing) return Look::Normal;
  if (emote == _swapOutEmote) return Look::Highlighted;
  // First one of the deck is chosen, then one of the others. While there is room, they can be added at once.
  const bool canBeChosen =
      section == Deck ? !_swapOutEmote : _swapOutEmote || _lists[Deck].size() < MAX_EMOTE_PER_DECK;
  return canBeChosen ? Look::Normal : Look::Faded;
}

void EmoteRosterSectionController::ShowIcon(int32_t section, int32_t index, VirtualElementView& element) {
  if (!element.IsVisible) return;
  const std::vector<Emote>& list = _lists.at(static_cast<size_t>(section));
  EmoteIconRosterController& icon = *element.Cell().Get<EmoteIconRosterController>();
  icon.Button->Clicked.Clear();
  if (index >= std::ssize(list)) {
    icon.Show(nullptr, Look::Empty);
    icon.Button->Clicked.Add([this] { SetEditing(_isEditing || !_lists[Collection].empty()); });
    return;
  }
  const Emote emote = list[static_cast<size_t>(index)];
  icon.Show(emote, LookOf(section, emote));
  icon.Button->Clicked.Add([this, section, emote, shown = Engine::Ref(icon)] {
    if (section != NotCollected && !_isEditing) return Play(*shown, *emote);
    OnTapped(section, emote);
  });
}

// --- Taps

void EmoteRosterSectionController::OnTapped(int32_t section, const Emote& emote) {
  if (section == NotCollected) return ToasterNotificationCenter::Instance().Post("IDS_EMOTES_LOCKED");
  if (section == Deck) {
    _swapOutEmote = _swapOutEmote ? nullptr : emote;
    _swapOutEmote ? EventDelegate::FireHighlightEmoteIcon(emote) : EventDelegate::FireCancelEmoteSwap();
    ShowSections();
  } else if (_swapOutEmote) {
    Swap(emote);
  } else if (_lists[Deck].size() < MAX_EMOTE_PER_DECK) {
    PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList.push_back(emote->Id);
    _deckDirtyFlag = true;
    Reload();
  }
}

void EmoteRosterSectionController::Swap(const Emote& emote) {
  EventDelegate::FireStartEmoteSwap(emote);
  std::vector<std::string>& deck = PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList;
  const Emote former = std::exchange(_swapOutEmote, nullptr);
  EventDelegate::FireSwapEmoteOut(emote, former);
  EventDelegate::FireSwapEmoteIn(emote, former);
  std::ranges::replace(deck, former->Id, emote->Id);
  _deckDirtyFlag = true;
  EventDelegate::FireEndEmoteSwap(former, emote);
  AudioManager::Instance().PlayPointIncreaseSound();
  Reload();
  ShowDeck();
}

void EmoteRosterSectionController::ShowDeck() {
  _emotes->StopMovement();
  _emotes->SetVerticalPosition(1);
}

void EmoteRosterSectionController::SetEditing(bool isEditing) {
  if (_isEditing == isEditing) return;
  _isEditing = isEditing;
  _swapOutEmote = nullptr;
  if (isEditing) {
    ShowDeck();
    EventDelegate::FireEnterEmoteRosterEditMode();
  } else {
    if (std::exchange(_deckDirtyFlag, false)) {
      UpdateEmoteDeck_Request request;
      request.EmoteDeck = PlayerSave::Instance().Get<EmoteDeck>().EmoteIdList;
      Ask(request).Forget();
    }
    EventDelegate::FireExitEmoteRosterEditMode(IsActiveAndEnabled());
  }
  if (IsActiveAndEnabled()) ShowSections();
}

void EmoteRosterSectionController::Play(EmoteIconRosterController& icon, const EmoteData& emote) {
  icon.Move();
  PlaySound(emote);
}

// One at a time.
void EmoteRosterSectionController::PlaySound(const EmoteData& emote) {
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<AudioEvent>(
      Engine::Ref(*this), emote.EmoteSfx.GetNoWarning(), [this](const Engine::Asset& loaded, const auto&) {
        const auto sound = loaded.As<AudioEvent>();
        if (!sound) return;
        if (AudioManager::IsIdValid(_soundId)) AudioManager::Stop(_soundId);
        _soundId = AudioManager::Instance().PlayAudioEventOneOff(sound);
        EventDelegate::FirePlayNewEmoteSfx(sound);
      });
}

}  // namespace Zal
