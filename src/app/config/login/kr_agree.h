#pragma once

#include <string>

#include "app/config/table/Values.h"

namespace game {

enum class Agreement { BUY = 1, TERMS = 2, PRIVACY = 3 };

/// What players of the Korean edition agree to, in their language.
struct AgreementRow {
    static constexpr const char* TABLE = "kr_agree";
    Agreement ID = Agreement::BUY;
    std::string title;
    std::string sub;
    std::string accept;  ///< beside the check box
    std::string detail;  ///< the button that opens the full text
    std::string link;    ///< where the full text stands
    std::string btn;
    std::string ok;
    std::string cancel;
    std::string content;
    COLUMNS(AgreementRow, ID, title, sub, accept, detail, link, btn, ok, cancel, content)
};

}  // namespace game
