// How the blocks of the news look. The templates stand in the news configuration by the names that setup.cpp gives them.
#pragma once
#include "creatures/abilities/ability_icon_controller.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "features/news/news_components.h"
#include "ui/widgets/previews/bookmark_icon.h"
#include "ui/widgets/previews/news_picture.h"
#include "ui/widgets/previews/resource_preview_loader.h"
#include "ui/widgets/rows.h"

namespace Zal {

// The width of a page of news.
inline constexpr float NEWS_WIDTH = 830;

// The views of a list of blocks, one below the other. The parent's template is a column.
void ShowBlocks(Engine::SceneObject& parent, const NewsBlocks& blocks);
// For templates: what is below the object stands in its own order, as high as it wants to be.
enum class ColumnWidth { Whole, AsPreferred };
void MakeColumn(Engine::SceneObject& object, ColumnWidth width = ColumnWidth::Whole);

// --- Texts

class NewsTextView : public Engine::Component {
 public:
  void Describe(Fields& fields) override { fields("_text", _text); }
  void ArrangeTemplate() override;
  void Show(const std::string& text) { _text->SetText(text); }

 protected:
  Engine::Ref<Engine::Text> _text;
};
class NewsSubtitleView : public NewsTextView {
 public:
  void ArrangeTemplate() override;
};
class NewsTitleBarView : public NewsTextView {
 public:
  void ArrangeTemplate() override;
};

// --- Pictures

class NewsImageView : public Engine::Component {
 public:
  void Describe(Fields& fields) override { fields("_picture", _picture); }
  void ArrangeTemplate() override { MakeColumn(Owner(), ColumnWidth::AsPreferred); }
  void Show(const GlimraComponentImage& image);

 private:
  Engine::Ref<NewsPicture> _picture;
};

class NewsIconTextView : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const GlimraComponentIconTable& icon);

 private:
  Engine::Ref<NewsPicture> _icon;
  Engine::Ref<Engine::Text> _text;
};

// --- Cards of resources

class NewsCard : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{262, 250};

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const ResourceTypeData& resource);

 private:
  Engine::Ref<ResourcePreviewLoader> _picture;
  Engine::Ref<Engine::Text> _nameText;
  Engine::Ref<BookmarkIcon> _bookmark;
};

class NewsCardsView : public Engine::Component {
 public:
  void Describe(Fields& fields) override { fields("_cards", _cards); }
  void ArrangeTemplate() override;
  void Show(const GlimraComponentCardListGrid& grid);

 private:
  Engine::Ref<Engine::SceneObject> _cards;
  Rows<NewsCard> _rows{_cards};
};

// --- Strikes

class NewsStrikeRow : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  // Every other one stands on a darker ground.
  void Show(const NCStrikeEventRow& strike, bool isOdd);

 private:
  Engine::Ref<Engine::Image> _ground;
  Engine::Ref<NewsPicture> _incubator;
  Engine::Ref<PreviewImageLoader> _difficultyIcon;
  Engine::Ref<Engine::Text> _strikeTitle, _strikeDifficulty, _strikeDays;
};

class NewsStrikesView : public Engine::Component {
 public:
  void Describe(Fields& fields) override { fields("_strikes", _strikes); }
  void ArrangeTemplate() override;
  void Show(const GlimraComponentStrikeTable& table);

 private:
  Engine::Ref<Engine::SceneObject> _strikes;
  Rows<NewsStrikeRow> _rows{_strikes};
};

// --- Abilities

class NewsAbilityView : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const GlimraComponentAbility& ability);

 private:
  Engine::Ref<AbilityIconController> _icon;
  Engine::Ref<Engine::Text> _abilityName, _abilityDescription;
};

// --- Links

class NewsLinkView : public Engine::Component {
 public:
  void Describe(Fields& fields) override { fields("_goButton", _goButton); }
  void ArrangeTemplate() override;
  void Show(const GlimraComponentDeeplink& link);

 private:
  Engine::Ref<Engine::Button> _goButton;
};

}  // namespace Zal
