#include "social/alliance/guild_icon.h"

#include <algorithm>

namespace Zal {

namespace {

constexpr int BITS = 8;
constexpr int64_t BYTE = 0xFF;

// How much of the emblem each layer takes.
constexpr float SIZES[] = {1, 0.62f, 0.46f};

}  // namespace

GuildIconInfo::GuildIconInfo(int64_t iconId) {
  for (Piece& piece : Pieces) {
    piece = {static_cast<int32_t>(iconId & BYTE), static_cast<int32_t>(iconId >> BITS & BYTE)};
    iconId >>= 2 * BITS;
  }
}

int64_t GuildIconInfo::ToIconId() const {
  int64_t id = 0;
  for (size_t i = LAYERS; i-- > 0;) id = id << 2 * BITS | int64_t(Pieces[i].Colour) << BITS | Pieces[i].Asset;
  return id;
}

namespace {

// None of its pieces lies on one of its own colour.
bool CanBeSeen(const GuildIconInfo& info) {
  std::vector<Engine::Colour> colours;
  for (size_t i = 0; i < info.Pieces.size(); i++) {
    const auto& elements = GuildIconElements(GuildIconLayer(i))->List;
    const auto& [asset, colour] = info.Pieces[i];
    if (size_t(asset) >= elements.size() || !elements[size_t(asset)].Image.GetNoWarning()) continue;
    if (size_t(colour) < elements[size_t(asset)].Colors.size())
      colours.push_back(elements[size_t(asset)].Colors[size_t(colour)]);
  }
  for (size_t i = 1; i < colours.size(); i++)
    if (std::find(colours.begin(), colours.begin() + ptrdiff_t(i), colours[i]) !=
        colours.begin() + ptrdiff_t(i))
      return false;
  return true;
}

}  // namespace

GuildIconInfo GuildIconInfo::MakeRandom(Engine::Random& random) {
  GuildIconInfo info;
  do {
    for (size_t i = 0; i < LAYERS; i++) {
      const auto& elements = GuildIconElements(GuildIconLayer(i))->List;
      if (elements.empty()) continue;
      info.Pieces[i].Asset = random.Range(0, static_cast<int32_t>(elements.size()));
      const auto& colours = elements[size_t(info.Pieces[i].Asset)].Colors;
      info.Pieces[i].Colour = random.Range(0, std::max(static_cast<int32_t>(colours.size()), 1));
    }
  } while (!info.IsValid() || !CanBeSeen(info));
  return info;
}

Ptr<IconElementsList> GuildIconElements(GuildIconLayer layer) {
  static constexpr const char* LISTS[] = {"alliance_backgrounds", "alliance_patterns", "alliance_emblems"};
  return DataLink<IconElementsList>(LISTS[size_t(layer)]).GetOrDefault();
}

void GuildIcon::Describe(Engine::Fields& fields) {
  fields("_shape", _layers[0]);
  fields("_pattern", _layers[1]);
  fields("_emblem", _layers[2]);
}

void GuildIcon::ArrangeTemplate() {
  for (size_t i = 0; i < _layers.size(); i++) {
    Engine::RectTransform& place = Engine::RectOf(*_layers[i]);
    const float edge = (1 - SIZES[i]) / 2;
    place.SetAnchors({edge, edge}, {1 - edge, 1 - edge});
    place.SetSizeDelta({});
    place.SetAnchoredPosition({});
    _layers[i]->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
  }
}

void GuildIcon::Show(int64_t iconId) {
  if (std::exchange(_iconId, iconId) == iconId) return;
  const GuildIconInfo info(iconId);
  for (size_t i = 0; i < _layers.size(); i++) {
    const auto& elements = GuildIconElements(GuildIconLayer(i))->List;
    if (elements.empty()) continue;
    const auto& [asset, colour] = info.Pieces[i];
    const IconElement& element = elements[size_t(asset) < elements.size() ? size_t(asset) : 0];
    const auto picture = element.Image.GetNoWarning();
    _layers[i]->Owner().SetActive(picture.has_value());
    if (!picture) continue;
    _layers[i]->LoadImageFromBundle(*picture);
    if (!element.Colors.empty())
      _layers[i]->Owner().Get<Engine::Image>()->Colour =
          element.Colors[size_t(colour) < element.Colors.size() ? size_t(colour) : 0];
  }
}

}  // namespace Zal
