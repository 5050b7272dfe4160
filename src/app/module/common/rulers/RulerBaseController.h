#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/config/table/Values.h"
#include "app/extension/mvc/Controller.h"

namespace game::common {

/// A title over a scrolling list of rules and rewards. Each `push…` appends to the list; texts may
/// have marks (see RichLabelText).
class RulerBaseController : public Controller {
public:
    void setTitle(const std::string& title);

    void pushTextHeader(const std::string& text);
    void pushSpaceLine(double height = 10);
    /// Each line of the text as a paragraph, numbered from 1.
    void parseIDString(const std::string& text);
    void pushIDTextLine(int number, const std::string& text);
    /// Centred, it isn't wrapped.
    void pushTextLine(const std::string& text, bool centered = false);
    /// As wide as so many items would make it.
    void pushRankLine(const std::vector<ItemCount>& items, const std::string& label,
                      size_t columns);
    /// An item with its description and how many the player has.
    void pushCoin(int64_t itemId);
    void pushItem(const engine::NodePtr& row);

protected:
    /// Sets the title and fills the empty list, at every opening.
    virtual void createRuler() = 0;

private:
    void viewDidLoad() override;
    void init() override;
    engine::NodePtr newRow(const std::string& kind) const;
    void fitWindow();
    void showMore();
};

}  // namespace game::common
