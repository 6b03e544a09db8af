#include "creatures/cards/creature_card.h"

#include "content/bundles/asset_bundle_manager.h"
#include "core/logging/log_wrapper.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/interface/layout_element.h"
#include "engine/rendering/sprite.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/controls/basic_button_states.h"

namespace Zal {

using Engine::Colour;
using Engine::Hex;

namespace {

constexpr Colour NIGHT = Hex(0x12233B), GREY = Hex(0x5A6B82);

// Portraits are multiplied with these.
Colour PortraitColour(CardLook look) {
  if (look == CardLook::Owned) return {};
  return look == CardLook::NotOwned ? Hex(0x7485A0) : Hex(0xA3ACBA);
}

}  // namespace

void CreatureCard::Describe(Engine::Fields& fields) {
  fields("_rim", _rim, Engine::OnSameObject{});
  fields("_ground", _ground);
  fields("_image", _image);
  fields("_unknown", _unknown);
  fields("_footer", _footer);
  fields("_button", Button, Engine::OnSameObject{});
  fields("_creatureCanvasGroup", Group, Engine::OnSameObject{});
  fields("_tapAndHold", TapAndHold, Engine::OnSameObject{});
  fields("ObjectScaler", Scaler, Engine::OnSameObject{});
  fields("_expBar", ExpBar);
  fields("_textBar", TextBar);
  fields("_lvl", LevelText);
  fields("_classIcon", ClassIcon);
  fields("_timeActiveIcon", TimeActiveIcon);
  fields("_sanctuaryIcon", SanctuaryIcon);
  fields("_teamRuleIcon", TeamRuleIcon);
  fields("_hybridIcon", HybridIcon);
  fields("_bookmark", Bookmark);
  fields("_discountMark", DiscountBadge);
  fields("_discountBadgeText", DiscountText);
  fields("_restricted", Restriction);
  fields("_fusionGlow", Glow);
}

void CreatureCard::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  constexpr float EDGE = 6, FOOT = 58, MARK = 48;
  const float inside = WIDTH - 2 * EDGE;
  PlacePart(*_ground, {EDGE, 10, inside, HEIGHT - 16});
  PlacePart(*_image, {EDGE, FOOT - 8, inside, inside});
  PlacePart(*_unknown, {EDGE, FOOT, inside, HEIGHT - FOOT - EDGE});
  PlacePart(*_footer, {EDGE, 10, inside, FOOT});
  PlacePart(*LevelText, {EDGE, 16, inside, 44});
  PlacePart(*ClassIcon, {14, HEIGHT - 14 - MARK, MARK, MARK});
  PlacePart(*SanctuaryIcon, {14, HEIGHT - 14 - MARK, MARK, MARK});
  PlacePart(*TeamRuleIcon, {WIDTH - 14 - MARK, HEIGHT - 14 - MARK, MARK, MARK});
  PlacePart(*TimeActiveIcon, {WIDTH - 14 - MARK, HEIGHT - 14 - MARK, MARK, MARK});
  PlacePart(*HybridIcon, {WIDTH - 14 - MARK, HEIGHT - 18 - 2 * MARK, MARK, MARK});
  PlacePart(*Bookmark, {14, HEIGHT - 18 - 2 * MARK, MARK, MARK});
  PlacePart(*DiscountBadge, {WIDTH - 104, HEIGHT - 50, 100, 44});
  PlacePart(*DiscountText, {WIDTH - 104, HEIGHT - 50, 100, 44});
  PlacePart(*Restriction, {0, 0, WIDTH, HEIGHT});
  PlacePart(*Glow, {-4, -4, WIDTH + 8, HEIGHT + 8});
  StyleLabel(*_unknown, 120, Engine::TextAlignment::Centre);
  StyleLabel(*LevelText, 30, Engine::TextAlignment::Centre);
  StyleLabel(*DiscountText, 26, Engine::TextAlignment::Centre);
  MakeSurface(*_rim, GREY);
  MakeSurface(*_ground, GREY);
  MakeSurface(*_footer, NIGHT.WithAlpha(0.86f));
  MakeSurface(*DiscountBadge, Hex(0xE8473F));
  MakeSurface(*Restriction, NIGHT.WithAlpha(0.62f));
  _rim->IsRaycastTarget = true;
  _unknown->SetText("?");
  _unknown->Colour = Hex(0xFFFFFF, 0.35f);
  HybridIcon->Sprite = Engine::New<Engine::Sprite>("dna");
  const Engine::Component* marks[] = {&*ClassIcon,  &*TimeActiveIcon, &*SanctuaryIcon, &*TeamRuleIcon,
                                      &*HybridIcon, &*DiscountBadge,  &*DiscountText,  &*Restriction,
                                      &*Glow,       &*_unknown};
  for (const Engine::Component* mark : marks) {
    mark->Owner().SetActive(false);
    if (const Engine::Ref<Engine::Graphic> graphic = mark->Owner().Get<Engine::Graphic>()) {
      graphic->IsRaycastTarget = false;
    }
  }
  ShowLine(Line::None);
  _image->IsRaycastTarget = false;
  CreatureCardRosterButtonStates::AddTo(Owner());
}

void CreatureCard::ShowLine(Line line) {
  ExpBar->Owner().SetActive(line == Line::Exp);
  TextBar->Owner().SetActive(line == Line::Text);
  LevelText->Owner().SetActive(line == Line::Level);
  _footer->Owner().SetActive(line != Line::None);
}

void CreatureCard::ShowSpecies(const CreatureStaticData& species, CardLook look) {
  ShowSpecies(species, look, species.GetCreatureSkinIcon());
}

void CreatureCard::ShowSpecies(const CreatureStaticData& species, CardLook look,
                               const AssetIdentifier& portrait) {
  const Colour rarity = species.Rarity()->TextColor.WithAlpha(1);
  const bool isOwned = look == CardLook::Owned;
  _rim->Colour = isOwned ? Engine::Lerp(rarity, Colour(), 0.25f) : Engine::Lerp(rarity, GREY, 0.7f);
  _ground->Colour = isOwned ? Engine::Lerp(rarity, NIGHT, 0.3f) : Engine::Lerp(rarity, NIGHT, 0.75f);
  _image->Colour = PortraitColour(look);
  _unknown->Owner().SetActive(look == CardLook::Unknown);
  Bookmark->Show(species);
  if (look == CardLook::Unknown) return ClearPortrait();
  if (_assetName == portrait.NameWithinBundle()) return;
  ClearPortrait();
  _assetName = portrait.NameWithinBundle();
  AssetBundleManager::Instance().AwaitAsset<Engine::Sprite>(
      Engine::Ref(*this), portrait, [this](const Engine::Asset& loaded, const std::string& name) {
        const auto sprite = loaded.As<Engine::Sprite>();
        if (!sprite) LogWrapper::LogAssertionFormat(FAILED_TO_LOAD, name);
        if (!sprite || name != _assetName) return;
        _image->Sprite = sprite;
        _image->Owner().SetActive(true);
      });
}

void CreatureCard::ClearPortrait() {
  _assetName.clear();
  _image->Sprite = nullptr;
  _image->Owner().SetActive(false);
}

}  // namespace Zal
