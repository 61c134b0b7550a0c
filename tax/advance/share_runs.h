// A taxpayer's part of amounts that come month by month. Neighbouring amounts with the same fraction are added first and then
// weighed and rounded once; 1/2 and 2/4 are different fractions.
#pragma once

#include "platform/text/money.h"
#include "tax/taxpayers/share.h"

namespace dorva {

inline Money part_of(Money amount, const Fraction& share)
{
    return share.denominator == 0 ? zero_zl : round2(amount * share.numerator / share.denominator);
}

class ShareRuns {
public:
    void add(Money amount, const Fraction& share)
    {
        if (share != share_)
            end_run();
        share_ = share;
        run_ += amount;
    }
    void end_run()
    {
        settled_ = total();
        run_ = zero_zl;
    }
    Money total() const { return settled_ + part_of(run_, share_); }

private:
    Money settled_, run_;
    Fraction share_;
};

}
