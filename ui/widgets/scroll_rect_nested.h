// A scroll view or a list within another one. What is dragged across its own direction moves the other one, so that a
// row within a column can both be dragged.
#pragma once
#include "engine/interface/recycling_list.h"

namespace Zal {

template <class View>
class Nested : public View {
 public:
  void OnPotentialDrag(const Engine::PointerEvent& event) override;
  void OnBeginDrag(const Engine::PointerEvent& event) override;
  void OnDrag(const Engine::PointerEvent& event) override;
  void OnEndDrag(const Engine::PointerEvent& event) override;

 private:
  // The nearest one above.
  Engine::Ref<Engine::ScrollView> Parent() const;

  bool _routeToParent = false;
};

class ScrollRectNested : public Nested<Engine::ScrollView> {};
class RecyclingListNested : public Nested<Engine::RecyclingList> {};

// Darkens each end beyond which there is more.
class ScrollRectNestedFade : public ScrollRectNested {
 public:
  void Describe(Engine::Fields& fields) override;

 protected:
  void OnEnabled() override;

 private:
  Engine::SceneObject& AddFade();
  // An end is known by its scroll position: 0 is the lower or left one.
  void ShowFade(Engine::SceneObject& fade, float end);
  void ShowFades();

  // Made unless a template brings its own.
  Engine::Ref<Engine::SceneObject> _lowEndFade, _highEndFade;
};

// Moved by code only.
class UnscrollableRect : public Engine::ScrollView {
 public:
  bool WantsDrag() const override { return false; }
  bool WantsScroll() const override { return false; }
};

}  // namespace Zal
