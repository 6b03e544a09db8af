// What the mascot says to new players, and how it stands on the screen while it does. Nobody plays the tutorials below:
// the steps of the first-time tutorial are in tutorial_step.h.
#pragma once
#include "data/records/record.h"

namespace Zal {

enum class QuibbitAnimState { Default, Pointing, Showing, Joyful, Determined, Scared, Crying, Hidden };
enum class HorizontalAnchor { Left, Center, Right };
enum class VerticalAnchor { Top, Center, Bottom };

struct TutorialDialogData : Record {
  bool IsFTUE = false;  // on trial isles, it is said once, also to who has switched off their story
  // The dialog's box
  Zal::VerticalAnchor DialogBoxAnchor = Zal::VerticalAnchor::Top;
  Vector2 DialogBoxOffset;
  std::string TitleStringId;  // localisation keys
  std::string BodyStringId;   // its text may hold variables, but not in battles
  bool FilterEnabled = true;  // darkens the screen behind
  bool CloseInstantly = false;
  // The mascot
  Zal::HorizontalAnchor HorizontalAnchor = Zal::HorizontalAnchor::Center;
  Zal::VerticalAnchor VerticalAnchor = Zal::VerticalAnchor::Center;
  Vector2 QuibbitPosition;
  Vector3 QuibbitScale{1, 1, 1};
  Vector2 QuibbitLookDirection{1, 1};
  Zal::QuibbitAnimState QuibbitAnimState = Zal::QuibbitAnimState::Default;

  void Describe(Fields& fields) override;
};
using TutorialDialogDataWrapper = AuthoredObjectWrapper<TutorialDialogData>;

struct TutorialDialogImageData : TutorialDialogData {
  enum class DialogType { OnlyText, OnlyImage, Both };

  DialogType Type = DialogType::OnlyImage;
  ImageLink Image;
  std::string ImageTitle;  // a localisation key; shown with OnlyImage

  void Describe(Fields& fields) override;
};
using TutorialDialogImageDataWrapper = AuthoredObjectWrapper<TutorialDialogImageData>;

struct TutorialStepData : Record {
  bool DisableUIInputs = false;
  bool Disable3DInputs = false;
  bool DisabledHud = false;
  bool CanTravelBack = false;
  bool IsCheckpoint = false;
  std::vector<DataLink<TutorialDialogData>> Dialogs;
  std::string AnalyticsName;

  void Describe(Fields& fields) override;
};
using TutorialStepDataWrapper = AuthoredObjectWrapper<TutorialStepData>;

struct TutorialData : Record {
  std::vector<DataLink<TutorialStepData>> TutorialStepList;
  std::string TutorialVersionNumber = "0";

  // An empty link for a tutorial without steps.
  DataLink<TutorialStepData> GetLastStep() const;

  void Describe(Fields& fields) override;
};
using TutorialDataWrapper = AuthoredObjectWrapper<TutorialData>;

}  // namespace Zal
