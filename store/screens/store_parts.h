// How a folder adds to the store's page, in its setup.cpp:
//
//   DefineStoreSection<SpecialOffersSection>(world, StoreSectionType::SpecialOffer);   // its sections' own look
//   DefineStoreCard<FreeItemCard>(world, [](const StoreItem& item) { return item.IsTimed(); });
//
// Sections stand where the records of the store's front say, and aren't to be seen before somebody brings them.
#pragma once
#include <functional>
#include <map>
#include <vector>

#include "engine/scene/template.h"
#include "store/catalogue/store_manager.h"
#include "store/screens/store_item_ui_controller.h"

namespace Zal {

// The base of a part of the page. Its object is as high as its layout says.
class StoreSectionUiController : public Engine::Component {
 public:
  // Called whenever the store has changed. Answers whether there is something to see.
  virtual bool Show(const StoreSection& section, StoreFront front) = 0;
  // As if the player had tapped the card of the item with this id, not its GUID. False when there is none.
  virtual bool Press(const std::string&) { return false; }
};

struct StoreParts {
  template <class Part>
  using Maker = std::function<Part&(Engine::SceneObject& parent)>;
  struct Card {
    std::function<bool(const StoreItem&)> IsFor;
    Maker<StoreItemUiController> Make;
  };

  std::map<StoreSectionType, Maker<StoreSectionUiController>> Sections;
  std::vector<Card> Cards;

  // That of the first folder that has one for the item, or the usual one.
  const Maker<StoreItemUiController>& CardFor(const StoreItem& item) const;
};

template <class Section>
void DefineStoreSection(Engine::World& world, StoreSectionType type) {
  world.Get<StoreParts>().Sections[type] = [](Engine::SceneObject& parent) -> StoreSectionUiController& {
    return Engine::Instantiate(Engine::Template<Section>(), &parent);
  };
}
template <class Card>
void DefineStoreCard(Engine::World& world, std::function<bool(const StoreItem&)> isFor) {
  world.Get<StoreParts>().Cards.push_back(
      {std::move(isFor), [](Engine::SceneObject& parent) -> StoreItemUiController& {
         return Engine::Instantiate(Engine::Template<Card>(), &parent);
       }});
}

}  // namespace Zal
