// Tells the player when he can fuse and create a hybrid that he doesn't have yet: when he has what that many fusions
// take. Each hybrid is told once, and those of a rarity only so often. There once, and in every scene.
#pragma once
#include <set>

#include "creatures/figure/figure_view.h"
#include "data/records/creatures/recipe.h"
#include "engine/interface/slider.h"
#include "fx/interface/light_rays.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class HybridCreationManager : public Engine::Component {
 public:
  // Those first of which the player can pay the fewest fusions.
  std::vector<Ptr<Recipe>> GetRecipesThatCanBeFusedAndCreated() const;

 private:
  void OnEnabled() override;
  std::set<std::string> GetAnnounced() const;
  void DisplayHybridPopup();

  std::set<std::string> _announcedNow;  // species' GUIDs; the server tells of earlier ones
};

// A species with the DNA that the player has of it, and how much it takes.
class HybridCreationCreatureCard : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Initialize(const CreatureStaticData& species, int64_t dnaRequired);

 private:
  Ref<PreviewImageLoader> _portrait;
  Ref<Text> _name, _rarity;
  Ref<Engine::Slider> _dnaBar;
  Ref<Text> _dnaText;
  Ref<Text> _level;  // or a lock
};

class PopupHybridCreation : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupHybridCreation";
  static constexpr Key<Ptr<Recipe>> RECIPE_KEY = "recipe_key";
  static void Open(const Ptr<Recipe>& recipe);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void GoToSheet();

  Ref<Text> _title;
  Ref<LightRays> _light;
  Ref<FigureView> _figure;
  Ref<HybridCreationCreatureCard> _resultCard, _ingredient1Card, _ingredient2Card;
  Ref<Button> _createButton, _closeButton;
  Ptr<Recipe> _targetRecipe;
};

}  // namespace Zal
