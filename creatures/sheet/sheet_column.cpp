#include "creatures/sheet/sheet_column.h"

#include <algorithm>

#include "core/tween/animate.h"
#include "engine/interface/arrange_part.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/debug_menu_events.h"
#include "events/game_state_events.h"
#include "events/reward_events.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

using Engine::RectOf;

namespace {

constexpr float WIDTH = 1040, GAP = 20, SNAP_TIME = 0.25f;
constexpr float BELOW = 260;  // so that the last section can be scrolled out from under the action bar

}  // namespace

void SheetColumn::Describe(Fields& fields) { fields("_scrollRect", _scrollRect, Engine::OnSameObject{}); }

void SheetColumn::ArrangeTemplate() {
  Owner().Add<Engine::Image>().SetAlpha(0);  // fingers hold on to it between the sections
  Owner().Add<Engine::Mask>();               // also while it may not be scrolled
  _scrollRect->ScrollsHorizontally = false;
  // Sections are as wide as what they are seen through.
  _scrollRect->Content->Owner().Add<Engine::Mask>();
}

void SheetColumn::SetHead(const std::vector<Engine::SceneObject*>& parts) {
  for (Engine::SceneObject* part : parts) {
    part->SetParent(&_scrollRect->Content->Owner(), Engine::KeepPlace::Local);
  }
}

// --- Life

void SheetColumn::OnCreated() {
  Engine::RectTransform& content = *_scrollRect->Content;
  content.SetAnchors({0, 1}, {1, 1});
  content.SetPivot({0.5f, 1});
  content.SetSizeDelta({0, 0});
  content.SetAnchoredPosition({0, 0});
  std::vector<SheetSections::Definition> sections = GetWorld().Get<SheetSections>().All;
  std::ranges::stable_sort(sections, {}, &SheetSections::Definition::Place);
  for (const auto& [place, make] : sections) {
    SheetSection& section = make(content.Owner());
    // Its plate hides the creature, which stays where it is while the sections pass before it.
    if (!section.Owner().Get<Engine::Graphic>())
      MakeSurface(section.Owner().Add<Engine::GradientImage>(), Engine::Hex(0x24405F, 0.96f));
    section.Owner().SetActive(false);
    _sections.push_back({place, section});
  }
}

void SheetColumn::OnEnabled() {
  const auto refresh = [this](const auto&...) { Refresh(); };
  _listeners.Add(EventDelegate::CharacterSheetLoadingEndedEvent, refresh);
  _listeners.Add(EventDelegate::UnlockFlowEndedEvent, refresh);
  _listeners.Add(EventDelegate::EvolveFlowEndedEvent, refresh);
  _listeners.Add(EventDelegate::ConversionFlowEndedEvent, refresh);
  _listeners.Add(EventDelegate::MilestoneLevelPurchased, refresh);
  _listeners.Add(EventDelegate::PrestigeLevelPurchased, refresh);
  _listeners.Add(EventDelegate::PrestigeAbilitySwapped, refresh);
  _listeners.Add(EventDelegate::CreatureAttributeStatLevelChanged, refresh);
  _listeners.Add(EventDelegate::CreatureAttributeResetAll, refresh);
  _listeners.Add(EventDelegate::SpendAEPOnCreatureDone, refresh);
  _listeners.Add(EventDelegate::RefundAEPFromCreatureDone, refresh);
  _listeners.Add(EventDelegate::DebugRefreshCharacterSheet, refresh);
  _listeners.Add(EventDelegate::ScrollToTopEvent, this, &SheetColumn::ScrollToTop);
  _listeners.Add(EventDelegate::ScrollEnabledEvent, [this](bool isOn) { _scrollRect->SetEnabled(isOn); });
  _listeners.Add(EventDelegate::CharacterSheetSnapToEvent, this, &SheetColumn::SnapTo);
  // Other sections may stand above the boosts.
  _listeners.Add(EventDelegate::OpenCharactersheetAepEvent,
                 [this](const auto&) { GlideToSection(SheetPlace::Boosts); });
  _listeners.Add(EventDelegate::CloseCharactersheetAepEvent, [this] { Start(GlideTo(0)); });
}

void SheetColumn::Refresh() {
  const CharacterSheetModel& sheet = CharacterSheetModel::Instance();
  if (!sheet.CreatureStaticData) return;
  for (const Section& section : _sections) section.Shown->Owner().SetActive(section.Shown->Refresh(sheet));
  Arrange();
}

// --- Places

void SheetColumn::Arrange() {
  float top = 0;
  for (Engine::SceneObject* part : _scrollRect->Content->Owner().Children()) {
    if (!part->IsActiveSelf()) continue;
    Engine::RectTransform& rectangle = RectOf(*part);
    const float height = Engine::ArrangePart(rectangle, WIDTH).Y;
    rectangle.SetAnchors({0.5f, 1}, {0.5f, 1});
    rectangle.SetPivot({0.5f, 1});
    rectangle.SetAnchoredPosition({0, -top});
    top += height + GAP;
  }
  // Who scrolls at all can go on until the name stands above, and not halfway over what is said of the creature.
  const float seen = _scrollRect->Viewport().Height(), height = top + BELOW;
  _scrollRect->Content->SetHeight(height > seen ? std::max(height, seen + TITLE_HEIGHT) : height);
}

void SheetColumn::ScrollToTop() {
  _scrollRect->StopMovement();
  _scrollRect->Content->SetAnchoredPosition({0, 0});
}

void SheetColumn::SnapTo(CharacterSheetSection section) {
  const SheetPlace place =
      section == CharacterSheetSection::Prestige ? SheetPlace::Prestige : SheetPlace::OmegaEnhancement;
  if (section == CharacterSheetSection::None || !GlideToSection(place))
    EventDelegate::FireCharacterSheetSectionSnapDone();
}

bool SheetColumn::GlideToSection(SheetPlace place) {
  const auto found = std::ranges::find_if(_sections, [place](const Section& one) {
    return one.Place == place && one.Shown->Owner().IsActiveSelf();
  });
  if (found == _sections.end()) return false;
  Arrange();
  Start(GlideTo(-RectOf(*found->Shown).AnchoredPosition().Y));
  return true;
}

Engine::Routine SheetColumn::GlideTo(float top) {
  const float start = _scrollRect->Content->AnchoredPosition().Y;
  const float room = _scrollRect->Content->Height() - _scrollRect->Viewport().Height();
  const float end = std::clamp(top - TITLE_HEIGHT, 0.0f, std::max(room, 0.0f));
  const std::function<void(float)> show = [this, start, end](float progress) {
    _scrollRect->Content->SetAnchoredY(start + (end - start) * progress);
  };
  co_await Animate(SNAP_TIME, Easing::QuadEaseInOut, show);
  EventDelegate::FireCharacterSheetSectionSnapDone();
}

}  // namespace Zal
