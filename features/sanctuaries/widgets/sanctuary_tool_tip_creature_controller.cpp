#include "features/sanctuaries/widgets/sanctuary_tool_tip_creature_controller.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/interface_input.h"
#include "engine/interface/interface_system.h"
#include "engine/scene/world.h"
#include "session/player/player_save.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/tooltip.h"
#include "ui/widgets/tooltip_manager.h"

namespace Zal {

using Engine::RectOf;
using Engine::Vector2;

namespace {

constexpr float MARGIN = 24, TEXT = 90, WIDTH = 420, HEIGHT = CreatureCard::HEIGHT + TEXT + 2 * MARGIN;

}  // namespace

void SanctuaryToolTipCreatureController::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_yourCreatureText", _yourCreatureText);
  fields("_card", _card);
}

void SanctuaryToolTipCreatureController::ArrangeTemplate() {
  MakeSurface(*_plate, Engine::Hex(0x3B5A80));
  PlacePart(*_card, {(WIDTH - CreatureCard::WIDTH) / 2, MARGIN, CreatureCard::WIDTH, CreatureCard::HEIGHT});
  PlacePart(*_yourCreatureText, {MARGIN, MARGIN + CreatureCard::HEIGHT, WIDTH - 2 * MARGIN, TEXT});
  _yourCreatureText->FontSize = 34;
  _yourCreatureText->Alignment = Engine::TextAlignment::Centre;
}

void SanctuaryToolTipCreatureController::Show(const Engine::Ptr<CreatureStaticData>& species) {
  const auto shown = species ? Open() : nullptr;
  if (shown) shown->Init(*species);
}

void SanctuaryToolTipCreatureController::ShowReward(const Engine::Ptr<CreatureStaticData>& species,
                                                    const std::string& reward) {
  const auto shown = species ? Open() : nullptr;
  if (!shown) return;
  shown->_card->ShowSpecies(*species, CardLook::Owned);
  shown->_yourCreatureText->SetText(reward);
  shown->PlaceBesideFinger();
}

Engine::Ref<SanctuaryToolTipCreatureController> SanctuaryToolTipCreatureController::Open() {
  Tooltip::Hide();
  return TooltipManager::ShowTooltip(Engine::Template<SanctuaryToolTipCreatureController>(),
                                     PopupManager::Instance().GetcanvasTransform());
}

void SanctuaryToolTipCreatureController::OnEnabled() {
  _listeners.Add(Engine::InterfaceInput::Of(GetWorld()).PointerDown, [](const auto&) { Tooltip::Hide(); });
}

void SanctuaryToolTipCreatureController::Init(const CreatureStaticData& species) {
  const PlayerSave& player = PlayerSave::Instance();
  const Engine::Ptr<Creature> own = player.GetCreature(species);
  _card->ShowSpecies(species, !own                              ? CardLook::Unknown
                              : player.IsCreatureOwned(species) ? CardLook::Owned
                                                                : CardLook::NotOwned);
  _card->ShowLine(own ? CreatureCard::Line::Exp : CreatureCard::Line::None);
  if (own) _card->ExpBar->Refresh(*own);
  _yourCreatureText->SetText(Localize(own ? "IDS_YOUR_CREATURE" : "IDS_CREATURE_UNDISCOVERED"));
  PlaceBesideFinger();
}

// Above it, so that the hand doesn't hide it.
void SanctuaryToolTipCreatureController::PlaceBesideFinger() {
  constexpr float DISTANCE = 90;
  const Vector2 screen = Engine::InterfaceSystem::Of(GetWorld()).ScreenSize,
                finger = Engine::InterfaceInput::Of(GetWorld()).Position();
  const float above = finger.Y + DISTANCE + HEIGHT / 2, below = finger.Y - DISTANCE - HEIGHT / 2;
  RectOf(*this).SetAnchors({0, 0}, {0, 0});
  RectOf(*this).SetSize({WIDTH, HEIGHT});
  RectOf(*this).SetAnchoredPosition(
      {std::clamp(finger.X, WIDTH / 2, screen.X - WIDTH / 2), above + HEIGHT / 2 < screen.Y ? above : below});
}

}  // namespace Zal
