#include "features/incubators/popup_incubator.h"

#include <limits>

#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "core/params/callback.h"
#include "core/params/parameters_validator.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_level.h"
#include "data/records/resources/single_rewards.h"
#include "engine/rendering/sprite.h"
#include "events/campaign_events.h"
#include "features/incubators/popup_incubator_xray_info.h"
#include "features/rewards/lists/reward_cell.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

using Keys = IncubatorPreviewParameters;

namespace {

constexpr float CHIPS_WIDTH = 880, CHIP_HEIGHT = 88, CHIP_GAP = 14, WIDEST_CHIP = 270;

bool IsValid(const Parameters& parameters) {
  const auto has = [&](const std::vector<ParameterKey>& keys) {
    return ParametersValidator::WarnIfAnyParamsMissing(parameters, keys,
                                                       std::string(PopupIncubator::POPUP_ID));
  };
  if (!has({Keys::IS_PURCHASABLE})) return false;
  const bool isPurchasable = parameters.getParam(Keys::IS_PURCHASABLE);
  if (isPurchasable && !has({Keys::CALLBACK_OK, Keys::CALLBACK_CANCEL, Keys::LOWER_BUTTON_TEXT}))
    return false;
  return has({Keys::INCUBATOR_REWARD, Keys::NAME, Keys::LEVEL, Keys::IS_STATIC_PREVIEW}) &&
         parameters.getParam(Keys::INCUBATOR_REWARD);
}

// Among creatures' DNA: the rarest first, then by name.
std::pair<int32_t, std::string> PlaceOf(const RewardItemValue& item) {
  const auto dna = item.Reward.As<RewardDnaData>();
  const auto species = dna ? dna->GetCreatureStaticData() : nullptr;
  if (!species) return {std::numeric_limits<int32_t>::max(), ""};
  return {-species->Rarity()->Value, Orvex::SortingKey(Localize(species->LocalizedKeyName))};
}

void Say(const Ref<Text>& text, const std::string& words) {
  text->Owner().SetActive(!words.empty());
  text->SetText(words);
}

std::string NameOfLevel(const RewardIncubatorV2Data& incubator, int32_t level) {
  if (level < 1) return "";
  const int32_t highest = incubator.MaximumLevel();
  return highest < 1 || level < highest ? Localize("IDS_LEVEL") + " " + std::to_string(level)
                                        : Localize("IDS_MAX_LEVEL");
}

// Its level, or its arena, and what is special about the offer.
std::string DescriptionOf(const Parameters& parameters) {
  std::vector<std::string> lines;
  if (parameters.getParam(Keys::SHOWS_LEVEL, true)) {
    lines.push_back(
        parameters.getParam(Keys::IS_BATTLE_INCUBATOR)
            ? PopupIncubator::NameOfArena(parameters.getParam(Keys::ARENA))
            : NameOfLevel(*parameters.getParam(Keys::INCUBATOR_REWARD), parameters.getParam(Keys::LEVEL)));
  }
  const auto offer = parameters.getParam(Keys::OFFER_TEXT);
  if (!offer.empty()) lines.push_back(offer);
  const auto remaining = parameters.getParam(Keys::REMAINING_PURCHASES);
  if (remaining > 0) lines.push_back(Localize("IDS_REMAINING", {remaining}));
  return Orvex::Join(lines, "\n");
}

}  // namespace

void PopupIncubator::OpenPopup(const Engine::Ptr<Parameters>& parameters) {
  if (parameters && IsValid(*parameters)) return PopupManager::Instance().Show(POPUP_ID, parameters);
  LogWrapper::Log("Cant Open PopupIncubatorPopup INVALID parameters");
}

void PopupIncubator::OpenPreview(const Engine::Ptr<RewardIncubatorV2Data>& incubator, int32_t level,
                                 const std::string& name, Callback<> join) {
  if (!incubator) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(Keys::INCUBATOR_REWARD, incubator);
  parameters->addParam(Keys::NAME, name.empty() ? incubator->LocalizedName : name);
  parameters->addParam(Keys::LEVEL, level < 1 ? RewardLevel::Present() : level);
  parameters->addParam(Keys::IS_PURCHASABLE, false);
  parameters->addParam(Keys::IS_STATIC_PREVIEW, true);
  parameters->addParam(Keys::CALLBACK_JOIN, std::move(join));
  OpenPopup(parameters);
}

std::string PopupIncubator::NameOfArena(int32_t arena) {
  if (!DataManager::Instance().GetArenaData(arena)) return Localize("IDS_ARENA");
  const auto rules = GetConfiguration<BattleConfiguration>();
  const auto elite = rules ? rules->EliteArena.GetNoWarning() : nullptr;
  if (elite && elite->TypeId == arena) return Localize("IDS_ELITE_ARENA_TITLE");
  return arena < 1 ? Localize("IDS_TRAINING_GROUNDS_INCUBATOR_TITLE")
                   : Localize("IDS_ARENA") + " " + std::to_string(arena);
}

void PopupIncubator::Describe(Fields& fields) {
  fields("_light", _light);
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_timerText", _timerText);
  fields("_description", _description);
  fields("_dnaChips", _dnaChips);
  fields("_rewards", _rewards);
  fields("_warningMessage", _warningMessage);
  fields("_disclosure", _disclosure);
  fields("_buyButton", _buyButton);
  fields("_watchButton", _watchButton);
  fields("_vipButton", _vipButton);
  fields("_infoXRayButton", _infoXRayButton);
  fields("_closeButton", _closeButton);
}

void PopupIncubator::ArrangeTemplate() {
  PutPart(_light->Owner(), {}, {10, 10});
  _light->Colour = Engine::Hex(0xFFC24A);
  // Lines of their own
  _description->Sibling<Engine::LayoutElement>().PreferredWidth = CHIPS_WIDTH;
  _description->Alignment = Engine::TextAlignment::Centre;
  _dnaChips->Add<Engine::LayoutElement>().Prefer({CHIPS_WIDTH, CHIP_HEIGHT});
}

void PopupIncubator::OnEnabled() {
  Popup::OnEnabled();
  _light->ShineBehind(*_picture);
  _topBar = InputBlock("Incubator", {"TopBar"});
}

void PopupIncubator::SetPopupParameters(const Parameters& parameters) {
  const auto incubator = parameters.getParam(Keys::INCUBATOR_REWARD);
  const auto level = parameters.getParam(Keys::LEVEL);
  const RewardLevel counted(level);
  const auto name = parameters.getParam(Keys::NAME_OVERRIDE);
  _title->SetText(Localize(name.empty() ? parameters.getParam(Keys::NAME) : name));
  _picture->LoadRewardPreviewImage(incubator);
  TintGround(*incubator);
  const IncubatorRewardPreview contents = incubator->GetIncubatorRewardPreview(level);
  _description->SetText(DescriptionOf(parameters));
  ShowDna(contents);
  ShowRewards(contents);
  ShowTime(parameters);
  Say(_warningMessage,
      parameters.getParam(Keys::CAN_BE_UNLOCKED, true) ? "" : Localize("IDS_INCUBATOR_OTHER_INCUBATING"));
  Say(_disclosure, parameters.getParam(Keys::IS_REALMONEY_COST) ? Localize("IDS_IAP_DISCLOSURE") : "");
  ShowButton(parameters);
  _listeners.Add(_infoXRayButton->Clicked, [incubator, level, context = parameters.getParam(Keys::CONTEXT),
                                            subContext = parameters.getParam(Keys::SUB_CONTEXT)] {
    PopupIncubatorXRayInfo::OpenPopup(incubator, level, context, subContext);
  });
}

// All of it, and how much of that is surely of a rarity.
void PopupIncubator::ShowDna(const IncubatorRewardPreview& contents) {
  _dnaChips->SetActive(contents.TotalDNA > 0);
  if (contents.TotalDNA <= 0) return;
  std::vector<std::pair<Ptr<RarityStaticData>, int32_t>> rarities(contents.DNAByRarity.begin(),
                                                                  contents.DNAByRarity.end());
  std::ranges::stable_sort(rarities, std::greater(), [](const auto& entry) { return entry.first->Value; });
  const auto others = float(rarities.size());
  const float step = std::min(CHIPS_WIDTH / (others + 1), WIDEST_CHIP);
  float left = -others / 2 * step;
  AddChip(Engine::Hex(0x1B304D), "<sprite=3> " + TextOfNumber(contents.TotalDNA), left, step - CHIP_GAP);
  for (const auto& [rarity, amount] : rarities) {
    AddChip(rarity->TextColor, Localize(rarity->LocalizedName) + "\n" + TextOfNumber(amount), left += step,
            step - CHIP_GAP, rarity->BackImage.GetNoWarning());
  }
}

void PopupIncubator::AddChip(const Engine::Colour& colour, const std::string& text, float middle, float width,
                             const std::optional<AssetIdentifier>& back) {
  constexpr float SIGN = 46, MARGIN = 10;
  Engine::SceneObject& chip = _dnaChips->AddChild("Chip");
  auto& surface = chip.Add<Engine::GradientImage>();
  MakeSurface(surface,
              Engine::Lerp(colour, Engine::Hex(0x0B182B), 0.35f));  // so that white is readable on it
  PutPart(chip, {middle, 0}, {width, CHIP_HEIGHT});
  if (back) {
    auto& sign = Engine::Instantiate(Engine::Template<PreviewImageLoader>(), &chip);
    PutPart(sign.Owner(), {(SIGN - width) / 2 + MARGIN, 0}, {SIGN, SIGN});
    sign.LoadImageFromBundle(*back);
  }
  auto& label = chip.AddChild("Label").Add<Text>();
  StyleLabel(label, back ? 28 : 34, Engine::TextAlignment::Centre);
  label.IsBold = true;
  label.SetText(text);
  Engine::RectOf(label).Stretch(MARGIN);
  if (back) Engine::RectOf(label).SetOffsetMin({MARGIN + SIGN, MARGIN});
}

// The picture lies on a disc in the incubator's colours, which may have an outline of its own. The light is behind the
// picture, and moves along.
void PopupIncubator::TintGround(const RewardIncubatorV2Data& incubator) {
  _light->Colour = incubator.OutlineColor;
  const auto addDisc = [this](const Engine::Colour& colour, float share) -> PreviewImageLoader& {
    auto& ground = Engine::Instantiate(Engine::Template<PreviewImageLoader>(), &_light->Owner());
    const auto disc = ground.Owner().Get<Engine::Image>();
    disc->Sprite = Engine::New<Engine::Sprite>("disc");
    disc->Colour = colour;
    disc->IsRaycastTarget = false;
    const float edge = (1 - share) / 2;
    disc->Rect().SetAnchors({edge, edge}, {1 - edge, 1 - edge});
    disc->Rect().SetSizeDelta({});
    return ground;
  };
  const auto picture = incubator.OutlineImage.GetNoWarning();
  const bool hasOutline = picture || !incubator.OutlineImageName.empty();
  PreviewImageLoader& outline = addDisc(incubator.OutlineColor, 0.65f);
  if (!incubator.OutlineImageName.empty())
    outline.LoadFromCdn(incubator.OutlineImageName);
  else if (picture)
    outline.LoadImageFromBundle(*picture);
  addDisc(incubator.BackgroundImageColor, hasOutline ? 0.55f : 0.61f);
}

void PopupIncubator::ShowRewards(const IncubatorRewardPreview& contents) {
  auto creatures = contents.SpecificDinoDNA;
  std::ranges::stable_sort(creatures, {}, &PlaceOf);
  for (const auto* list : {&std::as_const(creatures), &contents.Collectibles, &contents.Currencies})
    AddRewardCells(*_rewards, *list, {.HasPreview = false});
  const auto signs = DataManager::Instance().Data.GenericResourceTypeData.Get();
  const GenericResourceTypeData none;
  const GenericResourceTypeData& kinds = signs ? *signs : none;
  ShowKind(contents.Aeps, kinds.AepGenericIcon.GetNoWarning());
  ShowKind(contents.AEPResetTokens, kinds.AEPResetTokenGenericIcon.GetNoWarning());
  ShowKind(contents.CaringRessources, kinds.CaringGenericIcon.GetNoWarning());
  ShowKind(contents.Pheromones, kinds.ScentGenericIcon.GetNoWarning());
  ShowKind(contents.GenericDnaList, AssetIdentifier("global", "dna.png"));
  ShowKind(contents.IOTTicketList, std::nullopt);
}

// All of them together, however many there are of each. Without a sign, they look like the first one.
void PopupIncubator::ShowKind(const std::vector<RewardItemValue>& items,
                              const std::optional<AssetIdentifier>& sign) {
  int64_t amount = 0;
  for (const RewardItemValue& item : items) amount += item.Quantity ? item.Quantity->GetValue(0) : 0;
  if (amount <= 0) return;
  RewardCell& cell = Engine::Instantiate(Engine::Template<RewardCell>(), _rewards.Get());
  if (sign) return cell.Show(*sign, amount);
  cell.Show(items.front().Reward, amount);
  cell.SetPreviewEnabled(false);
}

// An incubator from a battle has a time only while it takes it.
void PopupIncubator::ShowTime(const Parameters& parameters) {
  const auto seconds = static_cast<int64_t>(parameters.getParam(Keys::TIMER));
  const bool runs =
      !parameters.getParam(Keys::IS_BATTLE_INCUBATOR) || parameters.getParam(Keys::IS_INCUBATING);
  _timerText->Owner().SetActive(seconds > 0 && runs);
  if (seconds <= 0 || !runs) return;
  _timerText->NetTimer.SetEndIn(seconds, TimeUnit::Second);
  _timerText->StartTimer();
}

void PopupIncubator::ShowButton(const Parameters& parameters) {
  _buyButton->Owner().SetActive(!parameters.getParam(Keys::IS_STATIC_PREVIEW));
  const auto upper = parameters.getParam(Keys::UPPER_BUTTON_TEXT);
  const auto lower = parameters.getParam(Keys::LOWER_BUTTON_TEXT);
  const auto discount = parameters.getParam(Keys::DISCOUNT);
  _buyButton->Action = upper.empty() ? "" : Localize(upper);
  _buyButton->SetPrice(lower + (discount.empty() ? "" : "  " + Localize("IDS_PRICE_REDUCTION", {discount})),
                       parameters.getParam(Keys::CAN_PAY));
  const auto closeWith = [this](const Callback<>& then) { return [this, then] { CloseThen(then); }; };
  const auto cancel = [close = closeWith(parameters.getParam(Keys::CALLBACK_CANCEL))] {
    close();
    EventDelegate::FireTriggerNormalAnimationState();
  };
  _listeners.Add(_buyButton->Button->Clicked, closeWith(parameters.getParam(Keys::CALLBACK_OK)));
  const auto watch = parameters.getParam(Keys::CALLBACK_WATCH);
  _watchButton->Owner().SetActive(bool(watch));
  SetLabel(*_watchButton, parameters.getParam(Keys::WATCH_TEXT));
  _listeners.Add(_watchButton->Clicked, closeWith(watch));
  const auto join = parameters.getParam(Keys::CALLBACK_JOIN);
  _vipButton->Owner().SetActive(bool(join));
  SetLabel(*_vipButton, Localize("IDS_INCUBATOR_VIP"));
  _listeners.Add(_vipButton->Clicked, closeWith(join));
  _listeners.Add(_closeButton->Clicked, cancel);
  _listeners.Add(_timerText->Callback, cancel);  // there is nothing left to pay for
  SetBackAction(cancel);
}

}  // namespace Zal
