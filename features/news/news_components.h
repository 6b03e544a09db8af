// The blocks that news are made of, as live events carry them: texts, pictures, cards, a link, a calendar. Each knows
// whether it is complete, and fills the view that the news configuration has for its kind. Main thread only.
#pragma once
#include <optional>

#include "base/liveops/glimra_event.h"
#include "data/records/battles/tournament_data.h"
#include "data/records/events/news_event_configuration.h"
#include "data/records/features/deeplink.h"
#include "data/records/store/shop_category.h"

namespace Zal {

class NewsGlimraComponent : public Orvex::GlimraObject {
 public:
  // Logs what is wrong with it, after the prefix.
  virtual bool IsValid(const std::string& prefix) const = 0;
  // The view is a copy of the template of the block's kind.
  virtual void SetupComponent(Engine::SceneObject& view) const = 0;
};

// Where the block stands says what it is: a text may be a body, a subtitle or a title bar.
struct NewsBlock {
  NewsComponentType Type = NewsComponentType::Undefined;
  Ptr<NewsGlimraComponent> Component;  // none when the event lacks it
};
using NewsBlocks = std::vector<NewsBlock>;

// --- Single blocks

class GlimraComponentText : public NewsGlimraComponent {
 public:
  void Describe(Fields& fields) override;
  bool IsValid(const std::string& prefix) const override;
  void SetupComponent(Engine::SceneObject& view) const override;

  std::string TextLocKey() const;
  // With the variables in their places.
  std::string GetText() const;

  std::string TextLocKeyRaw;
  std::optional<std::vector<std::string>> TextVariables;  // may be localisation keys themselves
};

// The number divides the width that the picture has.
enum class NewsImageSize : int32_t { Large = 1, Medium = 2, Small = 4 };
EnumerationNames NamesOf(NewsImageSize);

class GlimraComponentImage : public NewsGlimraComponent {
 public:
  void Describe(Fields& fields) override;
  bool IsValid(const std::string& prefix) const override;
  void SetupComponent(Engine::SceneObject& view) const override;

  std::string ImageCDNPath;
  NewsImageSize ImageSize = NewsImageSize::Large;
};

class GlimraComponentCardListGrid : public NewsGlimraComponent {
 public:
  void Describe(Fields& fields) override;
  bool IsValid(const std::string& prefix) const override;
  void SetupComponent(Engine::SceneObject& view) const override;

  std::vector<std::string> DevNames;  // of resources
};

class GlimraComponentDeeplink : public NewsGlimraComponent {
 public:
  void Describe(Fields& fields) override;
  bool IsValid(const std::string& prefix) const override;
  void SetupComponent(Engine::SceneObject& view) const override;

  Ptr<GlimraComponentText> ButtonText;
  DeeplinkLocation Location = DeeplinkLocation::Map;
  ShopCategory StoreSectionLocation = ShopCategory::Top;
  std::string StoreSpecificItem;
  DataLink<TournamentData> Tournament;  // where the link leads to one
};

enum class NCDifficultyEnum : int32_t { Friendly, Beginner, Experienced, Advanced, Expert, Master };
EnumerationNames NamesOf(NCDifficultyEnum);

struct NCStrikeEventRow : Orvex::GlimraObject {
  void Describe(Fields& fields) override;
  bool IsValid(const std::string& prefix) const;

  std::string IncubatorCdnPath;
  NCDifficultyEnum Difficulty = NCDifficultyEnum::Friendly;
  std::string StrikeName, StrikeDifficulty;  // localisation keys
  Ptr<GlimraComponentText> StrikeDayCounter;
};

class GlimraComponentStrikeTable : public NewsGlimraComponent {
 public:
  void Describe(Fields& fields) override;
  bool IsValid(const std::string& prefix) const override;
  void SetupComponent(Engine::SceneObject& view) const override;

  std::vector<Ptr<NCStrikeEventRow>> StrikeEventRows;
};

class GlimraComponentAbility : public NewsGlimraComponent {
 public:
  void Describe(Fields& fields) override;
  bool IsValid(const std::string& prefix) const override;
  void SetupComponent(Engine::SceneObject& view) const override;

  std::string MainAbilityGuid;    // a reaction's, when it is one
  std::string SecondAbilityGuid;  // what a revenge or a threshold brings
  bool IsReactivePassive = false, IsSwapIn = false, IsCounterAttack = false, IsOnOpponentEscape = false;
  bool IsRevengeAbility = false, IsThresholdAbility = false;
  // Marks on the icon, beside those that it has from what the ability does.
  bool IconActFirst = false, IconPrecise = false, IconRevenge = false, IconTargeting = false,
       IconThreshold = false;
};

class GlimraComponentIconTable : public NewsGlimraComponent {
 public:
  void Describe(Fields& fields) override;
  bool IsValid(const std::string& prefix) const override;
  void SetupComponent(Engine::SceneObject& view) const override;

  std::string ImageCDNPath;
  Ptr<GlimraComponentText> IconDescription;
};

}  // namespace Zal
