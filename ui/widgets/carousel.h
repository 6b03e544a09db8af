// Shows one of several items at a time, and slides to the next one by itself or when the player asks for it.
// It waits while a popup lies over it. With one item it stands still and shows no buttons.
//
//   fields("_offers", _offers);                                    // a Ref<Carousel>
//
//   OfferCard& card = Instantiate(_offerCard, &_offers->ItemRoot());
//   _offers->AddItem(card.Owner());
//
// As many as eight items are counted by bullets, which lead to them, more by numbers.
#pragma once
#include <optional>
#include <vector>

#include "engine/interface/button.h"
#include "engine/interface/text.h"

namespace Zal {

class Carousel : public Engine::Component, public Engine::DragHandler {
 public:
  enum class Directions { left = -1, none = 0, right = 1 };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Where to make the items.
  Engine::SceneObject& ItemRoot() const { return *_itemRoot; }
  // An item that is there already stays once. The carousel begins anew when it begins to move.
  void AddItem(Engine::SceneObject& item);
  // It goes after the next move, unless it is the one that is shown then, or the carousel has begun anew.
  void QueueRemoveItem(Engine::SceneObject& item);
  void ClearItems();
  bool HasItem() const { return !_items.empty(); }
  int32_t GetItemCount() const { return static_cast<int32_t>(_items.size()); }
  int32_t CurrentIndex() const { return _currentItemIndex; }

  // At once.
  void ShowItem(int32_t index);
  void ChangeItem(Directions direction);
  void SlideNext();
  void SlidePrev();
  // Slides straight to one. Nothing for one that isn't there, is shown already, or while another one comes.
  void SlideTo(int32_t index);
  bool WantsDrag() const override { return !Cycles && GetItemCount() > 1; }
  void OnEndDrag(const Engine::PointerEvent& event) override;

  // Without this, only the player moves it, also by swipes, and it ends at its last item.
  bool Cycles = true;
  float SlideDuration = 2.5f, SlideDurationManualNav = 5;  // how long an item stays, in seconds
  float TransitionDuration = 0.5f;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;
  bool IsCovered() const;

  void OnCounterTapped(const Engine::PointerEvent& event);
  void Turn(Directions direction);
  void StartSlide(int32_t next, float side);
  Engine::Routine Slide(int32_t next, float side);
  void Reset();
  void RemoveQueued();
  void FitItems();
  // Shifted by so many widths.
  void PlaceItem(Engine::SceneObject& item, float shift) const;
  void UpdateNavigation();

  Engine::Ref<Engine::SceneObject> _itemRoot;
  Engine::Ref<Engine::Button> _prevButton, _nextButton;
  Engine::Ref<Engine::Text> _itemCounterText;
  std::vector<Engine::Ref<Engine::SceneObject>> _items, _itemsToRemove;
  int32_t _currentItemIndex = 0;
  float _slideTimer = 0;
  bool _isSliding = false;
  std::optional<Directions> _next;  // asked for while it slides
  bool _manualNav = false;          // the last move was the player's
};

}  // namespace Zal
