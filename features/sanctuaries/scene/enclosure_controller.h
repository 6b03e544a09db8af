// One enclosure of the sanctuary that the player visits. Its creatures come and go as the server tells; cameras show
// them one after the other, until the player looks after one.
#pragma once
#include "data/records/resources/sorvel_resource_type.h"
#include "features/sanctuaries/scene/dino_point_bucket.h"

namespace Zal {

class EnclosureController : public Engine::Component {
 public:
  using Point = DinoPointBucket::Point;

  // Before it is first shown.
  void SetData(int32_t enclosureIndex) { _enclosureInex = enclosureIndex; }
  void RefreshData() {
    if (IsActiveAndEnabled()) InitDinos(false);
  }
  // In the order of the enclosure view's cards, which sorts them.
  std::vector<Point>& GetCreaturesList() { return _dinoPoints; }
  // From where the enclosure is seen at the moment.
  Engine::Ref<Engine::SceneObject> CurrentSecurityCam() const;
  bool IsInCaringView() const { return bool(_cared); }
  void ShowDino(const Point& point);

 private:
  void OnCreated() override { Build(); }
  void OnEnabled() override;
  void OnFrame() override;
  void Build();

  // --- Who is there
  void InitDinos(bool initialPlacement);
  void RemoveGone(const SanctuarySave::Dinos& present);
  void UpdateCreaturePlacements(const std::vector<Point>& adding, bool initialPlacement);
  DinoPointBucket* GetBestEligibleBucket();

  // --- Cameras
  void SwitchToSecurityCam(size_t index, const Point& point = nullptr);
  void CycleBucketCameras();
  // By this camera, or by the next one where somebody is.
  void ShowSomebodyFrom(size_t index);
  void SetupCamTimer();

  // --- What the player does
  void OnModelClicked(const Point& point);
  void OnCardClicked(const Engine::Ptr<CreatureStaticData>& creature, int32_t cardIndex);
  void OnEnclosureView();
  void GiveCare(SorvelResourceType caringResourceType, int64_t amount);

  int32_t _enclosureInex = 0;
  std::vector<Point> _dinoPoints;
  std::vector<DinoPointBucket> _dinoPointBuckets;
  size_t _currentSecurityCamIndex = 0;
  float _securityCamTimer = 0;  // seconds until the next camera
  Point _cared;                 // none while the whole enclosure is seen
  Engine::Ref<Engine::SceneObject> _closeUp;
};

}  // namespace Zal
