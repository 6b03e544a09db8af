#include "features/news/block_views.h"

#include "content/bundles/asset_references.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "events/analytics_events.h"
#include "features/news/news_ability.h"
#include "features/news/news_links.h"
#include "features/news/popup_news_item.h"
#include "ui/button_click_parameters.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"
#include "ui/widgets/texts/hyperlinks_text.h"

namespace Zal {

namespace {

void SetSize(Engine::SceneObject& object, float width, float height) {
  object.Add<Engine::LayoutElement>().Prefer({width, height});
}

Ptr<NewsCenterBaseEvent> NewsAround(const Engine::Component& part) {
  const auto popup = part.Owner().GetAbove<PopupNewsItem>();
  return popup ? popup->CurrentNewsEvent() : nullptr;
}

// What a template lacks is said, and the rest of the news is shown.
template <class View, class Block>
void Fill(Engine::SceneObject& view, const Block& block) {
  const auto found = view.GetBelow<View>();
  if (found) return found->Show(block);
  LogWrapper::LogError("Could not find what shows a block of the news on " + view.Name());
}

// Tells analytics which addresses were opened.
class NewsHyperlinks final : public HyperlinksText {
  void OnLinkOpened(const std::string& address) override {
    const auto click = Engine::New<ButtonClickParameters>("NewsCenterHyperlink", "call_to_action", 0);
    click->callToActionDestination = address;
    EventDelegate::FireButtonClick(click);
    if (const auto news = NewsAround(*this)) ReportNews(*news, "hyperlink", "na", address);
  }
};

}  // namespace

void MakeColumn(Engine::SceneObject& object, ColumnWidth width) {
  auto& column = object.Add<Engine::VerticalLayoutGroup>();
  column.Spacing = 24;
  column.ChildAlignment = Engine::TextAlignment::Top;
  column.ControlsChildWidth = column.ControlsChildHeight = true;
  column.ExpandsChildWidth = width == ColumnWidth::Whole;
}

void ShowBlocks(Engine::SceneObject& parent, const NewsBlocks& blocks) {
  for (Engine::SceneObject* const old : parent.Children()) {
    old->SetActive(false);
    old->GetWorld().Destroy(*old);
  }
  const auto configuration = GetConfiguration<NewsEventConfiguration>();
  if (!configuration) return LogWrapper::LogError("The news have no configuration.");
  for (const NewsBlock& block : blocks) {
    const auto original = GetObjectSync(configuration->GetComponentPrefab(block.Type));
    const std::string kind(TextOf(block.Type));
    if (!original) {
      LogWrapper::LogError("Couldn't find prefab for the component of type: " + kind);
    } else if (!block.Component) {
      LogWrapper::LogError("The news lack what belongs into the component of type: " + kind);
    } else {
      block.Component->SetupComponent(Engine::Instantiate(*original, &parent));
    }
  }
}

// --- Texts

void NewsTextView::ArrangeTemplate() {
  MakeColumn(Owner());
  _text->Alignment = Engine::TextAlignment::Left;
  _text->Owner().Add<NewsHyperlinks>().HoverColor = Engine::Hex(0xFFC94D);
}
void NewsSubtitleView::ArrangeTemplate() {
  NewsTextView::ArrangeTemplate();
  _text->IsBold = true;
  _text->FontSize = 44;
}
void NewsTitleBarView::ArrangeTemplate() {
  NewsTextView::ArrangeTemplate();
  _text->IsBold = true;
  _text->FontSize = 52;
  _text->Colour = Engine::Hex(0xFFC94D);
  _text->Alignment = Engine::TextAlignment::Centre;
}
void GlimraComponentText::SetupComponent(Engine::SceneObject& view) const {
  Fill<NewsTextView>(view, GetText());
}

// --- Pictures

void NewsImageView::Show(const GlimraComponentImage& image) {
  _picture->FitWidth(NEWS_WIDTH / float(image.ImageSize), 1);
  _picture->ShowPicture(image.ImageCDNPath);
}
void GlimraComponentImage::SetupComponent(Engine::SceneObject& view) const {
  Fill<NewsImageView>(view, *this);
}

void NewsIconTextView::Describe(Fields& fields) {
  fields("_icon", _icon);
  fields("_text", _text);
}

void NewsIconTextView::ArrangeTemplate() {
  constexpr float HEIGHT = 130, ICON = 110, GAP = 24;
  SetSize(Owner(), NEWS_WIDTH, HEIGHT);
  PlaceFromTop(*_icon, 0, (HEIGHT - ICON) / 2, {ICON, ICON});
  PlaceFromTop(*_text, ICON + GAP, 0, {NEWS_WIDTH - ICON - GAP, HEIGHT});
  _text->Alignment = Engine::TextAlignment::Left;
}

void NewsIconTextView::Show(const GlimraComponentIconTable& icon) {
  _icon->ShowPicture(icon.ImageCDNPath);
  _text->SetText(icon.IconDescription ? icon.IconDescription->GetText() : "");
}
void GlimraComponentIconTable::SetupComponent(Engine::SceneObject& view) const {
  Fill<NewsIconTextView>(view, *this);
}

// --- Cards

void NewsCard::Describe(Fields& fields) {
  fields("_picture", _picture);
  fields("_nameText", _nameText);
  fields("_bookmark", _bookmark);
}

void NewsCard::ArrangeTemplate() {
  constexpr float PICTURE = 170, BOOKMARK = 44;
  SetSize(Owner(), SIZE.X, SIZE.Y);
  PlaceFromTop(*_picture, (SIZE.X - PICTURE) / 2, 0, {PICTURE, PICTURE});
  PlaceFromTop(*_nameText, 0, PICTURE, {SIZE.X, SIZE.Y - PICTURE});
  PlaceFromTop(*_bookmark, (SIZE.X - PICTURE) / 2, 0, {BOOKMARK, BOOKMARK});
  _nameText->Alignment = Engine::TextAlignment::Centre;
}

void NewsCard::Show(const ResourceTypeData& resource) {
  _picture->LoadResourcePreviewImage(resource);
  _nameText->SetText(Localize(resource.GetResourceLocalizeKeyName()));
  const auto* const dna = dynamic_cast<const CreatureDNAResource*>(&resource);
  const auto species = dna ? dna->Creature() : nullptr;
  _bookmark->Owner().SetActive(bool(species));
  if (species) _bookmark->Show(*species);
}

void NewsCardsView::ArrangeTemplate() {
  MakeColumn(Owner());
  auto& grid = _cards->Add<Engine::GridLayoutGroup>();
  grid.CellSize = NewsCard::SIZE;
  grid.Spacing = {16, 16};
  grid.ChildAlignment = Engine::TextAlignment::Top;
}

void NewsCardsView::Show(const GlimraComponentCardListGrid& grid) {
  std::vector<Ptr<ResourceTypeData>> resources;
  for (const std::string& name : grid.DevNames) {
    const auto resource = DataManager::Instance().GetResourceDataWithDevName(name);
    if (resource) {
      resources.push_back(resource);
    } else {
      LogWrapper::LogError("Couldnt find resource with devName: " + name);
    }
  }
  _rows.Show(resources, [](NewsCard& card, const auto& resource) { card.Show(*resource); });
}
void GlimraComponentCardListGrid::SetupComponent(Engine::SceneObject& view) const {
  Fill<NewsCardsView>(view, *this);
}

// --- Strikes

void NewsStrikeRow::Describe(Fields& fields) {
  fields("_ground", _ground);
  fields("_incubator", _incubator);
  fields("_difficultyIcon", _difficultyIcon);
  fields("_strikeTitle", _strikeTitle);
  fields("_strikeDifficulty", _strikeDifficulty);
  fields("_strikeDays", _strikeDays);
}

void NewsStrikeRow::ArrangeTemplate() {
  constexpr float HEIGHT = 170, PICTURE = 130, MARGIN = 20, TEXTS = MARGIN + PICTURE + MARGIN, ICON = 48;
  constexpr float WIDTH = NEWS_WIDTH - TEXTS - MARGIN;
  SetSize(Owner(), NEWS_WIDTH, HEIGHT);
  PlaceFromTop(*_ground, 0, 0, {NEWS_WIDTH, HEIGHT});
  PlaceFromTop(*_incubator, MARGIN, (HEIGHT - PICTURE) / 2, {PICTURE, PICTURE});
  PlaceFromTop(*_strikeTitle, TEXTS, 12, {WIDTH, 50});
  PlaceFromTop(*_difficultyIcon, TEXTS, 66, {ICON, ICON});
  PlaceFromTop(*_strikeDifficulty, TEXTS + ICON + 10, 66, {WIDTH - ICON - 10, ICON});
  PlaceFromTop(*_strikeDays, TEXTS, 118, {WIDTH, 42});
  StyleLabel(*_strikeTitle, 38, Engine::TextAlignment::Left);
  StyleLabel(*_strikeDifficulty, 32, Engine::TextAlignment::Left);
  StyleLabel(*_strikeDays, 32, Engine::TextAlignment::Left);
  _strikeTitle->IsBold = true;
}

void NewsStrikeRow::Show(const NCStrikeEventRow& strike, bool isOdd) {
  _ground->Colour = isOdd ? Engine::Hex(0x1D3A57) : Engine::Hex(0x2A4E70);
  _incubator->ShowPicture(strike.IncubatorCdnPath);
  const auto configuration = GetConfiguration<NewsEventConfiguration>();
  const auto icon = configuration->GetPveDifficultyIcon(size_t(strike.Difficulty)).GetNoWarning();
  _difficultyIcon->Owner().SetActive(icon.has_value());
  if (icon) _difficultyIcon->LoadImageFromBundle(*icon);
  _strikeTitle->SetText(Localize(Orvex::Trim(strike.StrikeName)));
  _strikeDifficulty->SetText(Localize(Orvex::Trim(strike.StrikeDifficulty)));
  _strikeDays->SetText(strike.StrikeDayCounter ? strike.StrikeDayCounter->GetText() : "");
}

void NewsStrikesView::ArrangeTemplate() {
  MakeColumn(Owner());
  MakeColumn(*_strikes);
}

void NewsStrikesView::Show(const GlimraComponentStrikeTable& table) {
  bool isOdd = false;
  _rows.Show(table.StrikeEventRows,
             [&isOdd](NewsStrikeRow& row, const auto& strike) { row.Show(*strike, isOdd = !isOdd); });
}
void GlimraComponentStrikeTable::SetupComponent(Engine::SceneObject& view) const {
  Fill<NewsStrikesView>(view, *this);
}

// --- Abilities

void NewsAbilityView::Describe(Fields& fields) {
  fields("_icon", _icon);
  fields("_abilityName", _abilityName);
  fields("_abilityDescription", _abilityDescription);
}

void NewsAbilityView::ArrangeTemplate() {
  constexpr float HEIGHT = 260, ICON = 160, MARGIN = 20, TEXTS = MARGIN + ICON + MARGIN;
  SetSize(Owner(), NEWS_WIDTH, HEIGHT);
  PlaceFromTop(*_icon, MARGIN, (HEIGHT - ICON) / 2, {ICON, ICON});
  PlaceFromTop(*_abilityName, TEXTS, MARGIN, {NEWS_WIDTH - TEXTS - MARGIN, 50});
  PlaceFromTop(*_abilityDescription, TEXTS, MARGIN + 54,
               {NEWS_WIDTH - TEXTS - MARGIN, HEIGHT - 54 - 2 * MARGIN});
  StyleLabel(*_abilityName, 40, Engine::TextAlignment::Left);
  _abilityName->IsBold = true;
  _abilityDescription->Alignment = Engine::TextAlignment::TopLeft;
}

void NewsAbilityView::Show(const GlimraComponentAbility& ability) {
  const NewsAbility told(ability);
  Owner().SetActive(bool(told.Model));
  if (!told.Model) return LogWrapper::LogError("The news tell of an ability that isn't there.");
  _abilityName->SetText(told.Name);
  _abilityDescription->SetText(told.Description);
  _icon->SetIcon(*told.Model);
  using Marker = AbilityIconController::Marker;
  const std::pair<bool, Marker> marks[] = {{ability.IconActFirst, Marker::ActFirst},
                                           {ability.IconPrecise, Marker::Precise},
                                           {ability.IconRevenge, Marker::Revenge},
                                           {ability.IconTargeting, Marker::Targets},
                                           {ability.IconThreshold, Marker::Threshold}};
  for (const auto& [isShown, mark] : marks)
    if (isShown) _icon->AddMarker(mark);
}
void GlimraComponentAbility::SetupComponent(Engine::SceneObject& view) const {
  Fill<NewsAbilityView>(view, *this);
}

// --- Links

void NewsLinkView::ArrangeTemplate() {
  MakeColumn(Owner(), ColumnWidth::AsPreferred);
  SetSize(_goButton->Owner(), 480, 110);
}

// The tutorial leads the player: whoever goes elsewhere finds no way back.
void NewsLinkView::Show(const GlimraComponentDeeplink& link) {
  Owner().SetActive(RunningGame::Current().IsTutorialComplete() && NewsPlace(link).IsOpen());
  SetLabel(*_goButton, link.ButtonText ? link.ButtonText->GetText() : Localize("IDS_MAIL_OPEN"));
  _listeners.Clear();
  _listeners.Add(_goButton->Clicked, [this, place = NewsPlace(link)] { place.GoThere(NewsAround(*this)); });
}
void GlimraComponentDeeplink::SetupComponent(Engine::SceneObject& view) const {
  Fill<NewsLinkView>(view, *this);
}

}  // namespace Zal
