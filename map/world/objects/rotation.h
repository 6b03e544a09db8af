// What turns about its upright axis: by itself, or as the player's finger swipes. Speeds are in degrees a second.
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class AutoRotate final : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_autoRotateSpeed", _autoRotateSpeed);
    fields("_isActive", _isActive);
  }
  void SetAutoRotate(bool isActive) { _isActive = isActive; }

 private:
  void OnFrame() override;

  float _autoRotateSpeed = 30;
  bool _isActive = true;
};

class ManualRotate final : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;

  void SetManualRotate(bool isActive) { _isActive = isActive; }
  // Whether the finger turns it. Without, it only slows down.
  void EnableInput(bool isEnabled) { _enableInput = isEnabled; }
  void SetDeceleration(bool slowsDown) { _enableDecelerate = slowsDown; }
  void SetAngularRotation(float speed) { _angularRotDegree = speed; }
  float GetAngularRotationDegree() const { return _angularRotDegree; }

 private:
  void OnFrame() override;
  void FollowFinger();

  float _rotationPerScreenSwipe = 900;  // for a swipe of one screen's width a second
  float _deceleration = 360;            // each second
  float _rotationMaxSpeed = 1080;
  bool _isActive = false, _enableInput = true, _enableDecelerate = true;
  float _angularRotDegree = 0;
};

}  // namespace Zal
