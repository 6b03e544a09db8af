#include "features/rewards/reward_collect_view.h"

#include "commands/creatures/creature.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/single_rewards.h"
#include "core/util/localize.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/label.h"
#include "engine/scene/world.h"
#include "events/reward_events.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

using Engine::Vector2;

namespace {

// As shares of the screen, from its lower left corner: the counters at the top, the menu beside the map with the inventory in
// it, and the tabs at the bottom.
constexpr Vector2 PROFILE{0.06f, 0.97f}, COINS{0.44f, 0.97f}, GEMS{0.65f, 0.97f}, DARTS{0.87f, 0.97f},
    INVENTORY{0.89f, 0.15f}, ROSTER{0.3f, 0.04f}, MAP{0.5f, 0.04f};

Vector2 PlaceOf(const Reward& reward) {
  const std::string& type = reward.RewardType;
  if (type == RewardDna::Get_Type() || type == RewardAEP::Get_Type()) return ROSTER;
  if (type == RewardGenericDNA::Get_Type() || type == RewardAEPResetToken::Get_Type()) return INVENTORY;
  if (const auto* const collectible = dynamic_cast<const RewardCollectible*>(&reward)) {
    const bool isInRoster = collectible->CollectibleType == CollectibleParameters::CollectibleTypeEmote ||
                            collectible->CollectibleType == CollectibleParameters::CollectibleTypeSkin;
    return isInRoster ? ROSTER : PROFILE;
  }
  const auto* const currency = dynamic_cast<const RewardCurrency*>(&reward);
  if (!currency) return MAP;
  switch (static_cast<SorvelResourceType>(currency->ResourceType)) {
    case SorvelResourceType::Hardcash:
      return GEMS;
    case SorvelResourceType::Softcash:
      return COINS;
    case SorvelResourceType::Dart:
      return DARTS;
    default:
      return MAP;
  }
}

}  // namespace

void RewardCollectView::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_newCreatureTitle", _newCreatureTitle);
  fields("_classIcon", _classIcon);
  fields("_className", _className);
  fields("_remainingCount", _remainingCount);
  fields("_continueButton", _continueButton);
  fields("_flash", _flash);
  fields("_reward", _reward);
  fields("_board", _board);
}

void RewardCollectView::ArrangeTemplate() {
  _canvas->Canvas().SetSortingLayer("MenuOverlay");
  Owner().Add<Engine::Image>().Colour = Engine::Hex(0x030810, 0.88f);
  _background->IsRaycastTarget = false;
  _background->Colour = _ground;
  _newCreatureTitle->FontSize = 76;
  _newCreatureTitle->Wraps = false;
  _newCreatureTitle->Colour = Engine::Hex(0xFFD45A);
  _flash->Colour.A = 0;
  _flash->IsRaycastTarget = false;
  Engine::RectOf(*_flash).Stretch();
}

void RewardCollectView::OnEnabled() {
  _listeners.Add(_continueButton->Clicked, [] { EventDelegate::OnRewardAction(); });
  Invite("");
  ShowRemaining(std::nullopt);
  HideNewCreature();
}

void RewardCollectView::Invite(const std::string& whatTo) {
  _continueButton->Owner().SetActive(!whatTo.empty());
  if (!whatTo.empty()) SetLabel(*_continueButton, Localize(whatTo));
}

void RewardCollectView::Flash(const Engine::Colour& colour) { _flash->Colour = Lerp(colour, {}, 0.6f); }

void RewardCollectView::OnFrame() {
  const float passed = GetWorld().Clock.Delta();
  _flash->Colour.A = std::max(_flash->Colour.A - 2.5f * passed, 0.0f);
  _background->Colour = Lerp(_background->Colour, _ground, std::min(6 * passed, 1.0f));
}

RewardView& RewardCollectView::CreateReward(const Reward& reward, RewardOrigin origin) {
  RewardView& view = Engine::Instantiate(_reward, &Owner());
  view.SetRewardData(reward, origin);
  _ground = view.Ground;
  _flash->Owner().SetSiblingIndex(Owner().ChildCount() - 1);
  return view;
}

RewardBoard& RewardCollectView::CreateBoard(const Reward::Rewards& rewards, RewardOrigin origin) {
  RewardBoard& board = Engine::Instantiate(_board, &Owner());
  board.Show(rewards, origin);
  _ground = Engine::Hex(0x2C5684);
  _flash->Owner().SetSiblingIndex(Owner().ChildCount() - 1);
  return board;
}

void RewardCollectView::ShowRemaining(std::optional<size_t> count) {
  _remainingCount->Owner().SetActive(count.has_value());
  if (count) _remainingCount->SetText(std::to_string(*count));
}

// It is his creature once he has enough DNA for it.
void RewardCollectView::ShowNewCreature(const Creature& creature) {
  _newCreatureTitle->Owner().SetActive(true);
  _newCreatureTitle->SetText(
      Localize(creature.IsUnlockReady() ? "IDS_REWARD_NEW_CREATURE" : "IDS_REWARD_NEW_DNA"));
  const auto kind = creature.Data->CreatureClass();
  _className->Owner().SetActive(bool(kind));
  if (!kind) return;
  _className->SetText(Localize(kind->NameLocId));
  _classIcon->SetCreatureClass(kind, true);
}

void RewardCollectView::HideNewCreature() {
  for (Engine::SceneObject* const part :
       {&_newCreatureTitle->Owner(), &_className->Owner(), &_classIcon->Owner()})
    part->SetActive(false);
}

void RewardCollectView::RiseAbovePopups() {
  _canvas->SetChildrenAboveHighestSortingOrderInLayer(UIManager::GetSortingLayerFromName("Popup"));
}

Engine::Vector3 RewardCollectView::TargetOf(const Reward& reward) const {
  const Vector2 target = PlaceOf(reward) * Engine::InterfaceSystem::Of(GetWorld()).ScreenSize;
  return {target.X, target.Y, 0};
}

void RewardCollectView::OnPointerClick(const Engine::PointerEvent&) { EventDelegate::OnRewardAction(); }

}  // namespace Zal
