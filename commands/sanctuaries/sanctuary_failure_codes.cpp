#include "commands/sanctuaries/sanctuary_failure_codes.h"

#include <algorithm>
#include <array>

#include "base/values/text.h"

namespace Zal {

namespace {

using Codes = SanctuaryFailureCodes;

struct ErrorWords {
  const char *Name, *Wire, *Message;
};
// In the order of ErrorKey.
constexpr std::array<ErrorWords, 13> ERRORS = {{
    {"INVALID", "", "IDS_SANCTUARY_INVALID_ACTION"},
    {"ERROR_KEY", "saer", "IDS_SANCTUARY_INVALID_ACTION"},
    {"DINO_IN_DECK", "did", "IDS_CREATURE_IN_TEAM"},
    {"MAX_DINO_COUNT_REACHED", "mdcr", "IDS_SANCTUARY_MAX_DINO_COUNT_REACHED"},
    {"DINO_NOT_OWNED", "dnow", "IDS_SANCTUARY_DINO_NOT_OWNED"},
    {"CREATURE_NOT_IN_SANCTUARY", "cnis", "IDS_CREATURE_NOT_AVAILABLE"},
    {"MAX_DINO_REACHED_IN_ENCLOSURE", "mdenc", "IDS_SANCTUARY_MAX_DINO_REACHED_IN_ENCLOSURE"},
    {"BAD_DATA", "edat", "IDS_SANCTUARY_INVALID_ACTION"},
    {"FAIL_GET_STORAGE_ID", "fsid", "IDS_SANCTUARY_FAIL_GET_STORAGE_ID"},
    {"POI_ERROR", "poie", "IDS_SANCTUARY_POI_ERROR"},
    {"FAIL_GET_STORAGE", "fgs", "IDS_SANCTUARY_FAIL_GET_STORAGE"},
    {"INVALID_RETYR_PARAM", "irp", "IDS_SANCTUARY_RATE_LIMIT_GENERIC"},
    {"MAX_RETRY_REACHED", "mrr", "IDS_SANCTUARY_RATE_LIMIT_GENERIC"},
}};

struct ActionWords {
  const char *Name, *Wire;
};
// In the order of ActionType.
constexpr std::array<ActionWords, 7> ACTIONS = {{
    {"INVALID", ""},
    {"ACTION_KEY", "sack"},
    {"ACTION_ADD_DINO", "saad"},
    {"ACTION_REQUEST_STORAGE", "sarqs"},
    {"ACTION_REQUEST_BATCH_STORAGE", "sarqbs"},
    {"ACTION_ADD_POINTS_TO_SANCTUARY", "saaps"},
    {"ACTION_GIVE_CARE_TO_CREATURE", "gctc"},
}};

constexpr std::array<std::string_view, 6> REASONS = {"REST_CALLS_DISABLED", "RATE_LIMITER_EXCEEDED",
                                                     "NO_HOST_NAMES_FOUND", "IO_EXCEPTION",
                                                     "CLIENT_ERROR",        "SERVER_ERROR"};

// The value whose row has the text; the first one when none has.
template <class Value, class Rows, class Member>
Value Find(const Rows& rows, const std::string& text, Member member) {
  const auto row = std::ranges::find_if(rows, [&](const auto& words) { return words.*member == text; });
  return row == rows.end() ? Value() : static_cast<Value>(row - rows.begin());
}

const ErrorWords& WordsOf(Codes::ErrorKey error) { return ERRORS.at(static_cast<size_t>(error)); }
const ActionWords& WordsOf(Codes::ActionType action) { return ACTIONS.at(static_cast<size_t>(action)); }

}  // namespace

Codes::ErrorKey Codes::GetErrorCode(const std::string& errorKey) {
  return Find<ErrorKey>(ERRORS, errorKey, &ErrorWords::Wire);
}
Codes::ActionType Codes::GetActionType(const std::string& actionType) {
  return Find<ActionType>(ACTIONS, actionType, &ActionWords::Wire);
}
std::string Codes::WireTextOf(ErrorKey error) { return WordsOf(error).Wire; }
std::string Codes::WireTextOf(ActionType action) { return WordsOf(action).Wire; }

std::string Codes::NameOf(ErrorKey error) { return WordsOf(error).Name; }
std::string Codes::NameOf(ActionType action) { return WordsOf(action).Name; }
Codes::SorvelFailureReason Codes::ConvertStringSorvelFailureReasonToEnum(const std::string& reason) {
  return static_cast<SorvelFailureReason>(std::ranges::find(REASONS, reason) - REASONS.begin());
}

std::string Codes::FailureErrorKeyToString(ErrorKey error) { return WordsOf(error).Message; }

std::string ISanctuaryFailureInfo::GetFormatFailureResponse() const {
  return Orvex::Format("Error Code:{0} Failure Reason:{1} Action Type:{2}", Codes::NameOf(GetErrorCode()),
                       FailureReason, Codes::NameOf(GetActionType()));
}

}  // namespace Zal
