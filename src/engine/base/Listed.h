#pragma once

namespace engine {

/// Keeps a list of all living objects of a class, for the debug counters:
///
///     class Node : Listed<Node>  …  Listed<Node>::each([](const Node& node) { … });
template <class T>
class Listed {
public:
    template <class Call>
    static void each(Call call) {
        for (const Listed* one = first(); one; one = one->next_) call(static_cast<const T&>(*one));
    }

protected:
    Listed() : next_(first()) {
        if (next_) next_->before_ = this;
        first() = this;
    }
    Listed(const Listed&) : Listed() {}
    Listed& operator=(const Listed&) { return *this; }
    ~Listed() {
        (before_ ? before_->next_ : first()) = next_;
        if (next_) next_->before_ = before_;
    }

private:
    static Listed*& first() {
        static Listed* one = nullptr;
        return one;
    }

    Listed* next_;
    Listed* before_ = nullptr;
};

}  // namespace engine
