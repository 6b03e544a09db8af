// Why the server refused something in a sanctuary, as it tells it.
#pragma once
#include <string>

namespace Zal {

struct SanctuaryFailureCodes {
  enum class ErrorKey {
    INVALID,
    ERROR_KEY,
    DINO_IN_DECK,
    MAX_DINO_COUNT_REACHED,
    DINO_NOT_OWNED,
    CREATURE_NOT_IN_SANCTUARY,
    MAX_DINO_REACHED_IN_ENCLOSURE,
    BAD_DATA,
    FAIL_GET_STORAGE_ID,
    POI_ERROR,
    FAIL_GET_STORAGE,
    INVALID_RETYR_PARAM,
    MAX_RETRY_REACHED
  };
  enum class ActionType {
    INVALID,
    ACTION_KEY,
    ACTION_ADD_DINO,
    ACTION_REQUEST_STORAGE,
    ACTION_REQUEST_BATCH_STORAGE,
    ACTION_ADD_POINTS_TO_SANCTUARY,
    ACTION_GIVE_CARE_TO_CREATURE
  };
  // What the server's own storage said.
  enum class SorvelFailureReason {
    REST_CALLS_DISABLED,
    RATE_LIMITER_EXCEEDED,
    NO_HOST_NAMES_FOUND,
    IO_EXCEPTION,
    CLIENT_ERROR,
    SERVER_ERROR,
    UNKNOWN_REASON
  };

  // --- What travels
  static ErrorKey GetErrorCode(const std::string& errorKey);
  static ActionType GetActionType(const std::string& actionType);
  static std::string WireTextOf(ErrorKey error);
  static std::string WireTextOf(ActionType action);

  // --- The names of the values, for people
  static std::string NameOf(ErrorKey error);
  static std::string NameOf(ActionType action);
  static SorvelFailureReason ConvertStringSorvelFailureReasonToEnum(const std::string& reason);

  // The key of the sentence for the player.
  static std::string FailureErrorKeyToString(ErrorKey error);
};

// An answer about a sanctuary, which may be a refusal.
class ISanctuaryFailureInfo {
 public:
  virtual ~ISanctuaryFailureInfo() = default;

  std::string GetFormatFailureResponse() const;
  SanctuaryFailureCodes::ErrorKey GetErrorCode() const {
    return SanctuaryFailureCodes::GetErrorCode(ErrorKey);
  }
  const std::string& GetFailureReason() const { return FailureReason; }
  SanctuaryFailureCodes::ActionType GetActionType() const {
    return SanctuaryFailureCodes::GetActionType(ActionType);
  }

  // As they travel.
  std::string ActionType, ErrorKey, FailureReason;
};

}  // namespace Zal
