// What moves with something that the player scrolls or drags.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/scroll_view.h"
#include "engine/rendering/camera.h"

namespace Zal {

// Moves a camera up and down with a list, so that the scene behind the list scrolls, too.
class ScrollOverUi : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void SetScrollRect(const Engine::Ref<Engine::ScrollView>& view);
  void SetCamera(const Engine::Ref<Engine::Camera>& camera) { _camera = camera, UpdatePosition(); }
  float YMin = -4, YMax = 4;
  // Without limits the camera goes on while the list is pulled past its ends.
  bool EnableYLimits = true;
  void UpdatePosition();

 private:
  void OnEnabled() override;
  Engine::Ref<Engine::ScrollView> _scrollRect;
  Engine::Ref<Engine::Camera> _camera;
};

// A list that is shorter than its view when it first appears stands still.
class ScrollRectMovementSetter : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

 private:
  void OnFirstFrame() override { Start(Set()); }
  Engine::Routine Set();
  Engine::Ref<Engine::ScrollView> _scrollRect;
};

// Lets the player go on once he has scrolled far enough, as through the terms of service.
class ScrollerButtonActivator : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  // From 1 at the top to 0 at the bottom.
  float ScrollRectPosition = 0.05f;
  Engine::Ref<Engine::Button> Button;
  Engine::Ref<Engine::ScrollView> ScrollRect;

 private:
  void OnFirstFrame() override;
};

// Stays above or below something that moves sideways.
class FollowRectTransform : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("_rectTransform", _followed, Engine::LeftEmpty{}); }
  void SetRectTransform(const Engine::Ref<Engine::RectTransform>& followed) { _followed = followed; }

 private:
  void OnLateFrame() override;
  Engine::Ref<Engine::RectTransform> _followed;
  Engine::Vector3 _lastPosition;
};

}  // namespace Zal
