/*
 * Turns a server's status and name into what the login screens show.
 */
#include "app/module/login/servers/ServerStatus.h"

#include "app/Registry.h"
#include "app/services/login/CenterServer.h"

namespace game::login {

void showStatus(std::string_view status, engine::Label& word, engine::Sprite& mark) {
    const StatusLook& look = lookOfStatus(status);
    word.setText(ixo.text(look.label));
    word.setTextColor(look.color);
    // The picture is named after the look's own status, not the one passed in.
    mark.setPicture("View/LoginUI/list/" + std::string(look.status) + ".png");
}

std::string shownName(const std::string& server) { return server == "测试服" ? "test" : server; }

}  // namespace game::login
