#include "features/raids/lobby/emote_pictures.h"

#include "base/values/numbers.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/social/emote_data.h"
#include "engine/scene/template.h"
#include "ui/widgets/previews/moving_emote.h"
#include "ui/widgets/previews/player_badge.h"

namespace Zal {

namespace {

constexpr std::string_view BADGE = "badge_";
constexpr const char* EMOTE_TRAY_GUID = "5fe1c20091d571647a1d879a87680e9e";

// None for what isn't in the tray.
Engine::Ptr<EmoteData> Find(std::string_view emote) {
  const auto tray = DataManager::Instance().Data.EmoteTrayData.Find(EMOTE_TRAY_GUID);
  const auto place = Orvex::ParseInteger(emote.substr(EmotePictures::EMOTE.size()));
  if (!tray || !place || *place < 0 || *place >= std::ssize(tray->EmoteSlots)) return nullptr;
  return tray->EmoteSlots[size_t(*place)].GetNoWarning();
}

void ShowBadge(PreviewImageLoader& picture, std::string_view mark) {
  const std::string_view numbers = mark.substr(BADGE.size());
  const size_t between = numbers.find('_');
  StopEmote(picture.Owner());
  ShowPlayerBadge(picture, Orvex::ParseInteger(numbers.substr(between + 1)).value_or(0),
                  Orvex::ParseInteger(numbers.substr(0, between)).value_or(0));
}

}  // namespace

size_t EmotePictures::Count() {
  const auto tray = DataManager::Instance().Data.EmoteTrayData.Find(EMOTE_TRAY_GUID);
  return tray ? tray->EmoteSlots.size() : 0;
}

// A character that isn't seen keeps the room.
std::string EmotePictures::Mark(const std::string& emote) {
  const auto data = Find(emote);
  if (!data) return "";
  if (data->TypeEmote == TypeEmote::Text) return Localize(data->LocalizedKeyName);
  return "<link=\"" + emote + "\"><size=220%><alpha=#00>■</size></link>";
}

std::string EmotePictures::MarkOfBadge(int64_t account, int64_t icon) {
  return "<link=\"" + std::string(BADGE) + std::to_string(account) + "_" + std::to_string(icon) +
         "\"><size=130%><alpha=#00>■<alpha=#FF></size></link>";
}

void EmotePictures::Play(Engine::Component& caller, const std::string& emote) {
  if (const auto data = Find(emote)) PlayEmoteSound(caller, data->EmoteSfx);
}

void EmotePictures::OnLateFrame() {
  const Engine::TextLayout& layout = _text->Shown();
  size_t count = 0;
  for (const Engine::TextLink& link : layout.Links) {
    if (!link.Id.starts_with(EMOTE) && !link.Id.starts_with(BADGE)) continue;
    if (link.CharacterCount == 0) continue;
    Show(count, link.Id);
    const Engine::PlacedCharacter& mark = layout.Characters.at(size_t(link.FirstCharacter));
    Engine::RectTransform& place = Engine::RectOf(*_pictures[count++].Image);
    place.SetSizeDelta({mark.Width, mark.Width});
    place.SetAnchoredPosition({mark.X, -mark.Baseline - mark.Size * 0.1f});
  }
  for (size_t i = count; i < _pictures.size(); i++) _pictures[i].Image->Owner().SetActive(false);
}

void EmotePictures::Show(size_t place, const std::string& mark) {
  if (place == _pictures.size()) {
    PreviewImageLoader& image = Engine::Instantiate(Engine::Template<PreviewImageLoader>(), &Owner());
    Engine::RectTransform& rectangle = Engine::RectOf(image);
    rectangle.SetAnchors({0, 1}, {0, 1});
    rectangle.SetPivot({0, 0});
    image.Owner().Get<Engine::Image>()->IsRaycastTarget = false;
    _pictures.push_back({"", image});
  }
  Picture& picture = _pictures[place];
  picture.Image->Owner().SetActive(true);
  if (std::exchange(picture.Shown, mark) == mark) return;
  if (mark.starts_with(BADGE)) return ShowBadge(*picture.Image, mark);
  ShowMovingEmote(*picture.Image, *Find(mark));
}

}  // namespace Zal
