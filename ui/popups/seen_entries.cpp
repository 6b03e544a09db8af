#include "ui/popups/seen_entries.h"

#include <algorithm>
#include <cctype>

#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/rendering/sprite.h"
#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr float SECONDS_BETWEEN = 0.1f;
constexpr size_t MOST = 12;  // more than a second
constexpr float FURTHEST = 40;

// By them, cards without words differ, such as emotes. Only those of lists come under the finger by themselves.
std::string PicturesOf(const Engine::SceneObject& entry) {
  std::string names;
  if (!entry.GetAbove<Engine::ScrollView>()) return names;
  for (const auto& image : entry.GetAllBelow<Engine::Image>())
    if (image->Sprite) names += image->Sprite->Name.substr(0, image->Sprite->Name.find_first_of(".["));
  return names;
}

}  // namespace

const Engine::SceneObject& SeenEntries::EntryOf(const Engine::SceneObject& button) {
  const Engine::SceneObject* const around = button.Parent();
  if (!around || around->Get<Engine::Canvas>() || around->Get<Engine::Panel>()) return button;
  // An arrow beside pages that are swiped through stays the same, whatever they say.
  if (around->Get<Engine::DragHandler>() && !around->Get<Engine::ClickHandler>()) return button;
  const auto list = around->GetAbove<Engine::ScrollView>();
  const bool isPage = list && list->Content && &list->Content->Owner() == around;
  return isPage ? button : *around;
}

std::string SeenEntries::WordsOf(const Engine::SceneObject& entry) {
  std::string words;
  for (const auto& text : entry.GetAllBelow<Engine::Text>()) {
    bool isInWord = false;
    for (const unsigned char letter : text->GetText()) {
      if (!std::isdigit(letter)) isInWord = !std::ispunct(letter) && !std::isspace(letter);
      if (isInWord) words += char(letter);
    }
  }
  return words.empty() ? PicturesOf(entry) : words;
}

SeenEntries::Entry SeenEntries::EntryFor(Engine::ScrollView& list, Engine::SceneObject& object) {
  return {Engine::Ref(&list), Engine::Ref(&object), WordsOf(EntryOf(object)),
          Engine::Vector2(list.Content->Owner().ToLocal(Engine::RectOf(object).WorldRectangle().Centre()))};
}

SeenEntries::Picture SeenEntries::Take(Engine::World& world) {
  Picture now;
  for (const auto& list : world.FindAll<Engine::ScrollView>()) {
    if (!list->Content) continue;
    for (const auto& part : list->Content->Owner().GetAllBelow<Engine::Component>())
      if (dynamic_cast<const Engine::ClickHandler*>(part.Get()))
        now.Entries.push_back(EntryFor(*list, part->Owner()));
  }
  return now;
}

void SeenEntries::Begin(Engine::World& world) {
  _pictures.clear();
  _pictures.push_back(Take(world));
}

void SeenEntries::OnFrame(Engine::World& world, float seconds) {
  if (_pictures.empty()) return;
  for (Picture& picture : _pictures) picture.Seconds += seconds;
  if (_pictures.back().Seconds < SECONDS_BETWEEN) return;
  if (_pictures.size() == MOST) _pictures.erase(_pictures.begin());
  _pictures.push_back(Take(world));
}

bool SeenEntries::HasMoved(const Engine::SceneObject& part, float secondsToSee) const {
  const auto list = part.GetAbove<Engine::ScrollView>();
  if (!list || !list->Content || _pictures.empty()) return false;
  // The latest one that he has had the time to see, or else the one of his last tap.
  const auto young = std::ranges::find_if(
      _pictures, [secondsToSee](const Picture& picture) { return picture.Seconds < secondsToSee; });
  const Picture& seen = young == _pictures.begin() ? *young : *std::prev(young);
  if (std::ranges::none_of(seen.Entries, [&](const Entry& entry) { return entry.List == list; }))
    return false;
  const Entry now = EntryFor(*list, const_cast<Engine::SceneObject&>(part));
  return std::ranges::none_of(seen.Entries, [&](const Entry& entry) {
    return entry.Object == now.Object && entry.Words == now.Words &&
           (entry.Place - now.Place).Length() < FURTHEST;
  });
}

}  // namespace Zal
